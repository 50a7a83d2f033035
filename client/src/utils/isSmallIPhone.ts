import { device } from "../../../engine/host";

const SMALL_SCREENS = ["414x736", "375x667", "320x568"];

/** An iPhone of the 5 to 8 series, told by its screen. */
export function isSmallIPhone(): boolean {
  return device.onIOS && SMALL_SCREENS.includes(`${device.screenWidth}x${device.screenHeight}`);
}
