import { stage } from "../display/stage";
import { device } from "../host/device";

/** How much of the stage lies above and below the UI root. The root keeps it. */
export const beyondRoot = { top: 0, bottom: 0 };

/** How far notch and home bar reach into the room of the screens, in design pixels. */
export function safeArea(): { top: number; bottom: number } {
  const inDesign = (cssPixels: number) => Math.round(cssPixels / stage.screenScale);
  return {
    top: Math.max(0, inDesign(device.safeTop) - stage.options.freeTop),
    bottom: inDesign(device.safeBottom),
  };
}
