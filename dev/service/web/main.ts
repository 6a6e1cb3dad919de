import { connect } from "./bridge/connection.ts";
import { Host } from "./bridge/host.ts";
import type { PageData } from "./page_data.ts";
import { messageOf, toast } from "./views/parts.ts";

async function draw(host: Host, data: PageData): Promise<HTMLElement | undefined> {
  switch (data.page) {
    case "sign_in":
      return (await import("./pages/sign_in.ts")).signInPage(host, data.showcase);
    case "demo":
      return (await import("./pages/sign_in.ts")).demoPage(host, data.showcase);
    case "home":
      return (await import("./pages/home.ts")).homePage(host, data.visitor, data.designs);
    case "editor":
      return (await import("./pages/editor.ts")).editorPage(host, data.visitor, data.design);
    case "settings":
      return (await import("./pages/settings.ts")).settingsPage(host, data.visitor);
    case "features":
      return (await import("./pages/features.ts")).featuresPage(host, data.visitor, data.sample);
    case "background":
      return (await import("./pages/background.ts")).backgroundPage(host);
    case "renderer":
      return (await import("./pages/renderer.ts")).rendererPage(host);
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
