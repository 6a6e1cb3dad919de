/*
 * Describes the output of a web build: the stylesheets, scripts, fonts and chunks that a page can
 * load. BuildManifest is the root, and the unexported messages are its parts. Most files are
 * listed as BuildAsset records, which keep an optional hash beside the file name. Chunks name one
 * another by plain strings, so the schema does not check that a named chunk exists.
 */
import * as Proto from "#base/proto/proto.ts";

/**
 * The files are bare strings here, so their hashes cannot stand beside them as in BuildAsset and
 * come in a map of their own.
 */
const LocaleBundles = Proto.createMessage(() => ({
  css: Proto.repeatedString(1),
  /** Catalog files, relative to `dist/`, in load order. */
  js: Proto.repeatedString(2),
  sriHashes: Proto.stringStringMap(3),
}));

const BuildInfo = Proto.createMessage(() => ({ unixTimestamp: Proto.optionalInt64(1) }));

const BuildAsset = Proto.createMessage(() => ({
  filename: Proto.requiredString(1),
  isFake: Proto.optionalBoolean(4),
  locale: Proto.optionalString(5),
  sriHash: Proto.optionalString(6),
  entry: Proto.optionalString(7),
}));

/**
 * Serves the base assets as well as a chunk's files for one locale or one writing direction.
 */
const AssetLists = Proto.createMessage(() => ({
  css: Proto.repeatedObject(1, BuildAsset),
  js: Proto.repeatedObject(2, BuildAsset),
}));

const ManifestLink = Proto.createMessage(() => ({
  rel: Proto.requiredString(1),
  href: Proto.requiredString(2),
  sriHash: Proto.optionalString(6),
}));

const FontAssets = Proto.createMessage(() => ({
  staticPath: Proto.requiredString(1),
  woffStaticPaths: Proto.repeatedString(3),
}));

/**
 * Both direction records are required, so a chunk without such files still supplies two records
 * with empty lists. The manifest keeps chunks in maps, and loadOrder gives each chunk an explicit
 * position.
 */
const ChunkManifest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  cssAssets: Proto.repeatedObject(2, BuildAsset),
  jsAssets: Proto.repeatedObject(3, BuildAsset),
  dynamicAssets: Proto.repeatedObject(4, BuildAsset),
  localeAssets: Proto.stringObjectMap(5, AssetLists),
  ltrAssets: Proto.requiredObject(6, AssetLists),
  rtlAssets: Proto.requiredObject(7, AssetLists),
  staticDeps: Proto.repeatedString(8),
  loadOrder: Proto.requiredInt32(9),
  requiredForOffline: Proto.optionalBoolean(10),
}));

/** The file `dist/manifest.json`. The keys of `l10n` are the locales that the main process supports. */
export const BuildManifest = Proto.createMessage(() => ({
  app: Proto.requiredString(1),
  build: Proto.requiredObject(3, BuildInfo),
  l10n: Proto.stringObjectMap(4, LocaleBundles),
  preloadHtmlFragment: Proto.optionalString(6),
  viewport: Proto.optionalString(7),
  baseAssets: Proto.requiredObject(9, AssetLists),
  dynamicAssets: Proto.repeatedObject(10, BuildAsset),
  links: Proto.repeatedObject(11, ManifestLink),
  fonts: Proto.optionalObject(14, FontAssets),
  preloadCssLtrFragment: Proto.optionalString(15),
  preloadCssRtlFragment: Proto.optionalString(16),
  chunks: Proto.stringObjectMap(17, ChunkManifest),
  entryChunkId: Proto.optionalString(18),
  workerChunks: Proto.stringObjectMap(25, ChunkManifest),
}));
export type BuildManifest = Proto.Infer<typeof BuildManifest>;
