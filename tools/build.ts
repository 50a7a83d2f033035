/** Builds the page as it is published, into dist/. */
import { build } from "vite";
import { pageConfig } from "./pageConfig";

await build({ ...pageConfig(), logLevel: "info" });
