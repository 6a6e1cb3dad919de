import { connect } from "./bridge/connection.ts";
import { Host } from "./bridge/host.ts";
import type { PageData } from "./page_data.ts";
import { backgroundPage } from "./pages/background.ts";
import { editorPage } from "./pages/editor.ts";
import { featuresPage } from "./pages/features.ts";
import { homePage } from "./pages/home.ts";
import { rendererPage } from "./pages/renderer.ts";
import { settingsPage } from "./pages/settings.ts";
import { demoPage, signInPage } from "./pages/sign_in.ts";
import { messageOf, toast } from "./views/parts.ts";

async function draw(host: Host, data: PageData): Promise<HTMLElement | undefined> {
  switch (data.page) {
    case "sign_in":
      return signInPage(host, data.showcase);
    case "demo":
      return demoPage(host, data.showcase);
    case "home":
      return homePage(host, data.visitor, data.designs);
    case "editor":
      return editorPage(host, data.visitor, data.design);
    case "settings":
      return settingsPage(host, data.visitor);
    case "features":
      return featuresPage(host, data.visitor, data.sample);
    case "background":
      return backgroundPage(host);
    case "renderer":
      return rendererPage(host);
  }
}

// Handlers simply return their promises: whatever fails is shown here.
window.addEventListener("unhandledrejection", ({ reason }) => toast(messageOf(reason)));
window.addEventListener("error", ({ error }) => toast(messageOf(error)));

const data: PageData = JSON.parse(document.getElementById("page-data")?.textContent ?? "");
const [host] = await Promise.all([connect(data.page).then(Host.over), document.fonts.load("1em Inter")]);
document.body.append((await draw(host, data)) ?? "");
globalThis.pelkoHost = host;
await host.callIfOffered("AppHostService.broadcastRenderComplete");
