const swc = require("@swc/core");

// dependency-cruiser never turns on JSX in the parser, and has no option for it.
const { parseFileSync } = swc;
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
const TESTS = "\\.test\\.tsx?$|/testing/";

module.exports = {
  forbidden: [
    ...Object.entries(LAYERS).map(([layer, below]) => ({
      name: `${layer}-imports-downwards`,
      severity: "error",
      from: { path: `^src/${layer}/` },
      to: { path: "^src/", pathNot: `^src/(${[layer, ...below].join("|")})/` },
    })),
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
