/*
 * Checks the advice that `startFault` gives for failed starts. The first test hands it made-up
 * errors; the second gets real ones by letting `host` fail on a port or address.
 */
import { resolve } from "node:path";
import { expect, test } from "vitest";
import { StoreError } from "../server/store/Store";
import { host } from "./host";
import { startFault } from "./startFault";

test("what it tells to type is another port and folder than those that have failed", () => {
  const taken = Object.assign(new Error(), { code: "EADDRINUSE" });
  // 8081 is the first port on offer, so asking for it must lead to 8082.
  expect(startFault(taken, { port: "8081", folder: "" })).toMatch(/PORT\W+8082/);
  const held = new StoreError("another server holds it");
  expect(startFault(held, { port: 0, folder: resolve("saves2") })).toMatch(/STORE\W+saves3/);
});

test.each([
  { port: "taken", told: /^Port \d+ is taken .*PORT/ },
  { port: "tomb", told: /^PORT is a number .* not tomb.*PORT/ },
  { port: 0, address: "203.0.113.9", told: /^HOST is .* not 203.0.113.9.*HOST/ },
])("whoever asks for port $port at $address reads why not, and what to type", async (asked) => {
  const pages = async () => ({ answer: () => {} });
  const other = await host(pages);
  const port = asked.port === "taken" ? new URL(other.address).port : asked.port;
  // The rejection becomes the value that is examined. The other server closes only afterwards, or
  // its port would be free again.
  const failure = await host(pages, { ...asked, port: Number(port) }).catch((reason) => reason);
  await other.close();
  expect(startFault(failure, { ...asked, port, folder: "" })).toMatch(asked.told);
});
