/**
 * Configures dependency-cruiser to reject imports that break the project's structure. Two tables
 * say which layers and folders may import which, and the export turns each entry into a rule.
 * Rules written by hand follow for tests, Node, Electron, the service and cycles. Loading the file
 * also replaces a function of the shared swc module.
 */
const swc = require("@swc/core");

// dependency-cruiser never turns on JSX in the parser, and has no option for it.
const { parseFileSync } = swc;
// JSX stays off for `.ts` files, where a cast such as `<T>value` would be read as a tag.
swc.parseFileSync = (file, options) => parseFileSync(file, { ...options, tsx: file.endsWith(".tsx") });

/** What each layer of `src` may import besides itself. */
const LAYERS = {
  base: [],
  schemas: ["base"],
  services: ["base", "schemas"],
  main: ["base", "schemas", "services"],
  preload: ["base", "schemas", "services"],
  agent: ["base", "schemas", "services"],
  ui: ["base", "schemas", "services"],
  pages: ["base", "schemas", "services", "ui"],
};
/** The folders of `src/main`, lowest first. Each may import those in the rows above its own. */
const MAIN_ORDER = [
  ["i18n", "bridge"],
  ["foundation"],
  ["analytics"],
  ["telemetry"],
  ["tabs"],
  ["shell"],
  ["recording"],
  ["host_services"],
  ["startup"],
];
/**
 * Exempts tests as importers in several rules, and in `product-ships-alone` also marks them as
 * forbidden targets.
 */
const TESTS = "\\.test\\.tsx?$|/testing/";

// A target is forbidden when it matches `path` but not `pathNot`, so each rule lists what is
// allowed. For `pages` that is `pages`, `base`, `schemas`, `services` and `ui`. Folders that share
// a row of `MAIN_ORDER` may not import each other: `bridge` may not use `i18n`, while `foundation`
// may use both.
module.exports = {
  forbidden: [
    ...Object.entries(LAYERS).map(([layer, below]) => ({
      name: `${layer}-imports-downwards`,
      severity: "error",
      from: { path: `^src/${layer}/` },
      to: { path: "^src/", pathNot: `^src/(${[layer, ...below].join("|")})/` },
    })),
    ...MAIN_ORDER.flatMap((row, index) =>
      row.map((folder) => ({
        name: `main-${folder}-imports-downwards`,
        severity: "error",
        from: { path: `^src/main/${folder}/`, pathNot: TESTS },
        to: {
          path: "^src/main/",
          pathNot: `^src/main/(${[folder, ...MAIN_ORDER.slice(0, index).flat()].join("|")})/`,
        },
      })),
    ),
    {
      name: "product-ships-alone",
      severity: "error",
      from: { path: "^src/", pathNot: TESTS },
      to: { path: `^(dev|e2e|bench|scripts)/|^src/.*(${TESTS})` },
    },
    {
      name: "node-stays-in-node",
      severity: "error",
      from: { path: "^src/", pathNot: `^src/(main|agent)/|${TESTS}` },
      to: { dependencyTypes: ["core"] },
    },
    {
      name: "electron-stays-in-main",
      severity: "error",
      from: { path: "^src/", pathNot: "^src/(main|preload)/" },
      to: { path: "node_modules/electron/" },
    },
    {
      name: "service-is-independent",
      comment: "Its hand-written JSON checks our formats, so it must not share them.",
      severity: "error",
      from: { path: "^dev/service/" },
      to: { path: "^src/" },
    },
    {
      name: "no-cycles",
      comment: "Recursive formats are declared lazily and may refer to each other.",
      severity: "error",
      from: { pathNot: "^src/schemas/" },
      to: { circular: true },
    },
  ],
  options: {
    parser: "swc",
    doNotFollow: { path: "node_modules" },
    skipAnalysisNotInRules: true,
    enhancedResolveOptions: {
      exportsFields: ["exports"],
      conditionNames: ["import", "require", "node", "default", "types"],
    },
  },
};
