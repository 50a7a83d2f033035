import { packages, timer, uiRoot } from "../../engine";
import { floatLuckImage } from "../src/module/VQGuildWorld/floatLuckImage";
import { inGame } from "./scene";

/** The luck image, held where it appears. */
export const godLucky = inGame(async () => {
  await packages.load(["VQGuildWorld"]);
  floatLuckImage();
  timer.clearAll(uiRoot.children[uiRoot.children.length - 1]);
});
