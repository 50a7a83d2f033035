import { timer, tweenMs, UILoader, uiRoot } from "../../../../engine";

const IMAGE = "ui://VQGuildWorld/img_godLucky";
const SIZE = { width: 760, height: 240 };
/** Above every window. */
const SORTING_ORDER = 99_999;
const REST_MS = 500;
const RISE = { pixels: 200, ms: 300 };

/** Shows the luck image in the middle of the screen, lets it rise, and takes it away. */
export function floatLuckImage(): void {
  const image = uiRoot.addChild(
    new UILoader().set({ ...SIZE, url: IMAGE, sortingOrder: SORTING_ORDER, touchable: false }),
  );
  image.x = (uiRoot.width - image.width) / 2;
  image.y = uiRoot.height / 2;
  timer.once(REST_MS, image, () =>
    tweenMs.to(image, { y: image.y - RISE.pixels }, RISE.ms, { onComplete: () => image.dispose() }),
  );
}
