/** Builds the page as it is published, into dist/. */
import { build } from "vite";
import { pageConfig } from "./pageConfig";

await build({ ...pageConfig(), logLevel: "info" });

// By itself, so that it takes no part in how the game's scripts are split.
const config = pageConfig();
await build({
  ...config,
  build: {
    ...config.build,
    emptyOutDir: false,
    rolldownOptions: { input: `${config.root}/bridge.html` },
  },
});
