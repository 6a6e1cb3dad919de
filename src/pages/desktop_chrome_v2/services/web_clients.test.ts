/*
 * Runs the two web clients against a loopback server to pin down what goes over the wire. The
 * first test checks the request lines that were sent, and the second how response bodies are read.
 */
import { expect, it } from "vitest";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import { DIMENSIONS_BUCKET } from "#schemas/api/usage/usage.ts";
import { startHttpService } from "#services/http/testing/loopback_server.ts";
import { createDesignSpecClient } from "./design_spec_client.ts";
import { createUsagesClient } from "./usages_client.ts";

it("writes each request's fields into its address", async () => {
  const { http, lines } = await startHttpService(() => ({}));
  const client = createDesignSpecClient(http);
  // An empty query is still written, as "query=", and the unset thumbnails goes out as false.
  // Style 8 is written as "I".
  await client.searchDesignSpecs({ query: "", limit: 50, thumbnailStyles: [8] });
  await client.findDesignSpecs({ width: 8.5, units: DimensionUnit.INCHES, limit: 6 });
  await createUsagesClient(http).findUsages2({
    user: "U1",
    brand: "B1",
    bucket: DIMENSIONS_BUCKET,
    limit: 6,
  });
  // Compared as whole strings, so a change in parameter order fails the test as well as a change
  // in value.
  expect(lines()).toEqual([
    "GET /_ajax/designspec/spec/search?query=&thumbnails=false&thumbnailStyles=I&limit=50",
    "GET /_ajax/designspec/spec?width=8.5&units=INCHES&thumbnails=false&limit=6",
    "GET /_ajax/usage/struct?user=U1&brand=B1&bucket=U&limit=6",
  ]);
});

it("reads a design type alike under short keys and under full names", async () => {
  const dimensions = { width: 21, height: 29.7, units: "CENTIMETERS" };
  const short = {
    A: "t",
    B: "Flyer",
    C: "A4",
    F: "d",
    G: dimensions,
    H: "c",
    J: "Flyers",
    L: 5,
    O: [{ A: "I", B: { A: "u", B: 9, C: 9 } }],
  };
  // The thumbnail's outer keys stay short here too; only the picture inside it uses full names.
  const full = {
    token: "t",
    displayName: "Flyer",
    dimensionsLabel: "A4",
    doctype: "d",
    dimensions,
    category: "c",
    categoryDisplayName: "Flyers",
    categoryLaunchDate: 5,
    thumbnails: [{ A: "I", B: { url: "u", width: 9, height: 9 } }],
  };
  const { http } = await startHttpService(() => ({ body: { results: [short, full] } }));
  const { results } = await createDesignSpecClient(http).searchDesignSpecs({ query: "f" });
  // The reverse of the first test: "I" is read back as style 8, and the units' name as its enum
  // value.
  expect(results[0]).toMatchObject({
    dimensions: { units: DimensionUnit.CENTIMETERS },
    thumbnails: [{ style: 8 }],
  });
  expect(results[1]).toEqual(results[0]);
});
