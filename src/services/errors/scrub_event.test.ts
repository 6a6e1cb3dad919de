/*
 * Sends an event with a marked address in several places through the pipeline's before-send step,
 * then searches the whole result for the mark.
 */
import { expect, it } from "vitest";
import { ErrorPipeline } from "./error_pipeline.ts";

it("lets no query, fragment or body leave in any field, whatever a handler has added", () => {
  const url = "https://a.example/b?secret#secret";
  const failedRequest = { requestUrl: url, statusCode: 404, body: { text: "secret" } };
  const pipeline = new ErrorPipeline();
  // Puts the full address into a tag from within a handler, which passes only if scrubbing comes
  // after the handlers.
  pipeline.beforeSendHandlers.push((event) => ({ ...event, tags: { url } }));

  const sent = pipeline.runBeforeSendHandlers(
    {
      type: undefined,
      breadcrumbs: [{ data: { url, "url.query": "secret" } }],
      contexts: { Error: { cause: { HttpNotFoundError: failedRequest } } },
      exception: { values: [{ value: `Failed to load '${url}'` }] },
    },
    {},
  );
  expect(JSON.stringify(sent)).not.toContain("secret");
  expect(sent?.contexts).toEqual({
    Error: { cause: { HttpNotFoundError: { requestUrl: "https://a.example/b", statusCode: 404 } } },
  });
  // Scrubbing has to work on copies, since the event refers to the caller's own object.
  expect(failedRequest, "the error keeps them").toMatchObject({ requestUrl: url, body: { text: "secret" } });
});
