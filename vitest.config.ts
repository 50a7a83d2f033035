import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    include: ["{art,client,engine,maps,server,tables,testing,tools}/**/*.test.ts"],
    setupFiles: ["testing/setup.ts"],
    silent: "passed-only",
    // The first test of a file loads the whole game, which takes long on a busy machine.
    testTimeout: 120_000,
    hookTimeout: 120_000,
  },
});
