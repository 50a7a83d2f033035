/*
 * Checks where a drifting picture stands after given spans of clock time, with and without
 * looping, one clock for both cases.
 */
import { expect, test } from "vitest";
import { clock, stage } from "../../../../engine";
import { freshStart, play } from "../../../../testing/bench";
import { DynamicBg } from "./DynamicBg";

test.each([
  { isLoop: true, places: [-150, 0, -50] },
  { isLoop: false, places: [-150, -250, -250] },
])("a cloud 200 wide that drifts out to the left, looping: $isLoop", async ({ isLoop, places }) => {
  freshStart();
  const images = [
    { url: "dynamic/icon/cloud.png", x: 0, y: 0, speedX: -50, isLoop, loopDelay: 2000 },
  ];
  const background = new DynamicBg({ width: 1080, height: 2160, images });
  await play();
  const cloud = background.getChildAt(0).setSize(200, 100);
  stage.addChild(background);
  const after = (ms: number) => {
    clock.step(ms);
    return cloud.x;
  };
  const [inside, outside] = [after(3000), after(2000)];
  // At 5000 ms it stands at -250, past -200: looping puts it back at 0 to pause, otherwise it
  // stops there for good.
  expect(after(1500)).toBe(outside);
  expect([inside, outside, after(1000)]).toEqual(places);
});
