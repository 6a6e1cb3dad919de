import * as Proto from "#base/proto/proto.ts";
import { PageDimensions } from "#schemas/api/document/page_dimensions.ts";
import { RenderSpec } from "#schemas/api/export/render_spec.ts";
import { FontFamilyFiles } from "#schemas/api/font/font_files.ts";
import { AudioFile } from "#schemas/api/media/audio_files.ts";
import { EmbedRecord } from "#schemas/api/media/embed.ts";
import { MediaFileSet } from "#schemas/api/media/media_files.ts";
import { BlueprintFile, CodeletFile, SceneFile } from "#schemas/api/media/resource_files.ts";
import { VideoFile } from "#schemas/api/media/video_files.ts";
import { declareHostService, Empty, requiredMethod, unservedMethod } from "../declaration.ts";
import { LocalRenderScene } from "./local_render_scene.ts";

export const RenderJob = Proto.createMessage(() => ({
  renderSpec: Proto.requiredObject(1, RenderSpec),
  mediaMap: Proto.repeatedObject(3, MediaFileSet),
  fontFiles: Proto.repeatedObject(4, FontFamilyFiles),
  embeds: Proto.repeatedObject(5, EmbedRecord),
  fontFallbackFamily: Proto.optionalString(6),
  fontFallbackCssUrl: Proto.optionalString(7),
  debugMode: Proto.optionalBoolean(8),
  asScene: Proto.optionalBoolean(9),
  outputWidth: Proto.optionalInt32(10),
  outputHeight: Proto.optionalInt32(11),
  videoFiles: Proto.repeatedObject(12, VideoFile),
  audioFiles: Proto.repeatedObject(13, AudioFile),
  documentBlob: Proto.optionalString(14),
  enableLazyLayerRendering: Proto.optionalBoolean(15),
  enableMultipleScenesPerPage: Proto.optionalBoolean(16),
  sceneFiles: Proto.repeatedObject(17, SceneFile),
  blueprintFiles: Proto.repeatedObject(18, BlueprintFile),
  fontFallbackWithEmojisCssUrl: Proto.optionalString(19),
  codelets: Proto.repeatedObject(20, CodeletFile),
}));
export type RenderJob = Proto.Infer<typeof RenderJob>;

/** Sent once for each page of the design. The page stays on screen until the host has answered. */
export const RenderResult = Proto.createOneof("result", () => [
  {
    result: Proto.constantString(1, "RENDERED"),
    pageNumber: Proto.requiredInt32(1),
    pageTitle: Proto.requiredString(2),
    dimensions: Proto.requiredObject(3, PageDimensions),
    scene: Proto.optionalObject(4, LocalRenderScene),
    scenes: Proto.repeatedObject(6, LocalRenderScene),
  },
  { result: Proto.constantString(2, "FAILED"), reason: Proto.requiredString(1) },
]);
export type RenderResult = Proto.Infer<typeof RenderResult>;

/** Lets the hidden page that draws an export fetch its job, and say when there is something to capture. */
export const LocalRendererService = declareHostService(
  "LocalRendererService",
  { key: "localRenderer", tag: 24 },
  {
    getRender: requiredMethod(2, Empty, RenderJob),
    notifyComplete: requiredMethod(3, RenderResult, Empty),
    supplyScenesMetadata: unservedMethod(4),
    notifyRenderingComplete: unservedMethod(5),
  },
);
