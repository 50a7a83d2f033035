import { defineConfig } from "vitest/config";

export default defineConfig({
  test: {
    include: ["{art,client,engine,maps,server,tables,testing,tools}/**/*.test.ts"],
    setupFiles: ["testing/setup.ts"],
    silent: "passed-only",
    testTimeout: 30_000,
    hookTimeout: 30_000,
  },
});
