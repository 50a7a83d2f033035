/*
 * Starts the page server and sends it plain HTTP requests. The page and an engine source must come
 * back with status 200. Then `package.json` is asked for under five spellings, and each answer
 * must lack the status 200 and the path of the project's folder.
 */
import { request } from "node:http";
import { text } from "node:stream/consumers";
import { fileURLToPath } from "node:url";
import { expect, onTestFinished, test } from "vitest";
import { serve } from "./serve";

const PROJECT = new URL("..", import.meta.url);

test("the page server gives the sources away, and no other file or folder's name", async () => {
  const { address, close } = await serve();
  // Registered before the first request, so the server closes even when an expectation below
  // fails.
  onTestFinished(close);
  /** The path goes out letter for letter. */
  const ask = (path: string) =>
    new Promise<[status: number | undefined, answer: string]>((resolve, reject) => {
      // The path is passed apart from the port, since a URL object would resolve
      // `client/../package.json` before it is sent.
      request({ port: new URL(address).port, path })
        .on("response", async (response) => resolve([response.statusCode, await text(response)]))
        .on("error", reject)
        .end();
    });
  expect(await ask("/index.html")).toEqual([200, expect.stringContaining("<!doctype html>")]);
  const engine = await ask(`/@fs${PROJECT.pathname}engine/core/index.ts`);
  expect(engine).toEqual([200, expect.stringContaining("export")]);

  for (const path of [
    "package.json",
    "package.json?raw",
    "package.json?import&url",
    "client/../package.json",
    "client/%2e%2e/package.json",
  ]) {
    const [status, answer] = await ask(`/@fs${PROJECT.pathname}${path}`);
    const tellsFolder = answer.includes(fileURLToPath(PROJECT));
    // The path stands on both sides, so a failed comparison names its request.
    expect([path, status === 200, tellsFolder, answer.includes("lmdb")]).toEqual([
      path,
      ...[false, false, false],
    ]);
  }
});
