/*
 * Checks layer sizes, background fitting, tap targets and the debug layer against the real engine
 * stage. Each test starts from `freshStart` and sets up the layers or device it needs, then drives
 * the stage by resizing, tapping or sending keys.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import {
  NodeEvent,
  type Pointer,
  pretendDevice,
  stage,
  tapText,
  UIObject,
  uiRoot,
} from "../../../engine";
import { freshStart } from "../../../testing/bench";
import { zvCfg } from "../../cfg/zvCfg";
import { Debug } from "../debug/Debug";
import { GM_Ctr } from "../module/GM/GM_Ctr";
import { PlusUtils } from "../utils/PlusUtils";
import { E } from "./E";
import { EventName } from "./EventName";
import { LayerManager } from "./LayerManager";

// `void` drops the return value, since Vitest would take a returned function as a teardown.
beforeEach(() => void freshStart());
afterEach(() => void (zvCfg.debugLayer = undefined));

test("the layers follow the stage, and a notched phone keeps its lower bar free", () => {
  pretendDevice({ safeBottom: 34 });
  LayerManager.init();
  const { _uiLayer, _popWindowLayer } = LayerManager;
  const menu = vi.fn();
  E.ins.on(EventName.SET_BOTTOMMENU_SHOW, null, menu);
  LayerManager.closeAllPOPWindow();
  expect([_popWindowLayer.height, menu.mock.calls]).toEqual([0, [[true]]]);
  // Of the 2400 in height the UI layer gets 2378, 22 less, and the popup layer 2240.
  stage.setSize(1242, 2400);
  expect([_uiLayer.width, _uiLayer.height, _popWindowLayer.height]).toEqual([1242, 2378, 2240]);
});

// Both covers are 1:2. Width 1080 alone would give a height of 2160, too short for 2400, so height
// leads: width 1200, x = (1080 - 1200) / 2 = -60.
test.each([
  { screen: [1242, 2160], cover: { x: 0, width: 1242, height: 2484 } },
  { screen: [1080, 2400], cover: { x: -60, width: 1200, height: 2400 } },
])(
  "a background covers a stage of $screen from its top, and keeps that size",
  ({ screen, cover }) => {
    const bg = new UIObject();
    // The second height, 1200, must leave the cover's size unchanged.
    for (const height of [screen[1], 1200]) {
      stage.setSize(screen[0], height);
      uiRoot.fit(40);
      PlusUtils.setBgPos(bg);
      expect(bg).toMatchObject({ ...cover, y: -40 });
    }
  },
);

test("a tap beside all controls has the fight layer as its target, and the map hears it once", () => {
  LayerManager.init();
  const targets: string[] = [];
  LayerManager.fightLayer.mapLayer.on(NodeEvent.CLICK, null, ({ target }: Pointer) =>
    targets.push(target.name),
  );
  stage.input.tap(500, 500);
  // Exact equality also fails on a second call.
  expect(targets).toEqual(["FightLayer"]);
});

test("the debug layer needs its setting, comes once, and never hides the fight layer", () => {
  LayerManager.init();
  Debug.init();
  expect([Debug.debugStateChange(), GM_Ctr.ins.canUseGM]).toEqual([false, false]);

  zvCfg.debugLayer = true;
  Debug.init();
  // A repeated init must not add another layer; a duplicate would show up in the name lists below.
  Debug.init();
  stage.event(NodeEvent.KEY_UP, { key: "F2" });
  const shown = () => stage.children.filter(({ visible }) => visible).map(({ name }) => name);
  const all = shown();
  tapText("显隐界面");
  expect(shown()).toEqual(["FightLayer", "debugLayer"]);
  tapText("显隐界面");
  expect(shown()).toEqual(all);
  tapText("关闭调试");
  expect([shown().includes("debugLayer"), GM_Ctr.ins.canUseGM]).toEqual([false, true]);
});
