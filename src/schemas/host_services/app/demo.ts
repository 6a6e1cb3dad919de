import { declareHostService, Empty, requiredMethod } from "../declaration.ts";

/** Offered only in the build for demonstration machines in shops. */
export const DemoService = declareHostService(
  "DemoService",
  { key: "demo", tag: 104 },
  {
    notifyDemoStarted: requiredMethod(2, Empty, Empty),
  },
);
