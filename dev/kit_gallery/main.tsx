/// <reference types="@rspack/core/module" />
import "./page_globals.ts";
import { type ComponentType, StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { configureObservables } from "#base/observable/make_observable.ts";
import { checkExists } from "#base/preconditions.ts";
import { readUiBootstrap } from "#services/bootstrap/read_ui_bootstrap.ts";
import { UiBootstrapProvider } from "#ui/base/provider/ui_bootstrap_provider.tsx";
import { Gallery } from "./gallery.tsx";
import { parseGalleryQuery } from "./gallery_options.ts";

// Every file in `sections` is a section, with nothing to register.
const files = import.meta.webpackContext("./sections", { regExp: /^\.\/\w+\.tsx$/ });
const sections = files.keys().map((path) => ({
  name: path.replace(/^\.\/|\.tsx$/g, ""),
  Content: (files(path) as { default: ComponentType }).default,
}));

configureObservables();
// Some components measure their text only once, and would otherwise do so in this machine's fallback font.
await document.fonts.load('1em "Inter Variable"');
// What a boundary catches here was thrown to show that boundary.
createRoot(checkExists(document.getElementById("root")), { onCaughtError: () => {} }).render(
  <StrictMode>
    <UiBootstrapProvider bootstrap={readUiBootstrap()}>
      <Gallery sections={sections} options={parseGalleryQuery(location.search)} />
    </UiBootstrapProvider>
  </StrictMode>,
);
