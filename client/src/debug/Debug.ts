/*
 * Gives testers a hidden layer of buttons, a server clock and a trial page above the game. `init`
 * builds it once; from then on the switch on the stage or a key shows and hides it through
 * `debugStateChange`. The buttons find their action in `TESTS` by label. Methods reach the layer
 * through `overlay()`, which treats a destroyed one as absent.
 */
import {
  DisplayNode,
  NodeEvent,
  resources,
  shape,
  stack,
  stage,
  text,
  timer,
  type UIComponent,
} from "../../../engine";
import { zvCfg } from "../../cfg/zvCfg";
import { E } from "../manager/E";
import { EventName } from "../manager/EventName";
import { FGUIManager, UINameConst } from "../manager/FGUI";
import { GM_Ctr } from "../module/GM/GM_Ctr";
import { DateUtil } from "../utils/DateUitl";
import { ServerTime } from "../utils/ServerTime";

/** Over all layers, and over the tap blocker. */
const DEBUG_ORDER = 200_000;
/**
 * Buttons are 60 high, so a step of 80 leaves a gap of 20.
 */
const BUTTONS = { x: 20, y: 260, step: 80 };
/** In the strip at the top that screens keep free. */
const SWITCH = { x: 6, y: 6 };
const TRIAL_PAGE = { x: 268, y: 260 };
const TOGGLE_KEY = "F2";

/**
 * The key is both the button's caption and the way back to its action, and the order here is the
 * order on screen. The actions run only on a click, so they may name `Debug` before the class is
 * defined.
 */
const TESTS: Record<string, () => unknown> = {
  显隐界面: () => Debug.hideOrShowUi(),
  资源列表: () => Debug.outResList(),
  性能面板: () => (stage.showStats = !stage.showStats),
  // Hides the overlay first, since it would otherwise lie over the panel that opens.
  自动游玩: () => {
    Debug.debugStateChange();
    FGUIManager.ins.createOrOpenPanel(UINameConst.VQGMGView);
  },
  对白编辑: () => FGUIManager.ins.createOrOpenPanel(UINameConst.VQDialogEditor),
  迷宫编辑: () => FGUIManager.ins.createOrOpenPanel(UINameConst.VQExploreSideFBEditView),
  挖宝地图: () => FGUIManager.ins.createOrOpenPanel(UINameConst.VQWaBaoEditorView),
  关闭调试: () => Debug.debugStateChange(),
};

/** The testers' overlay. It exists only where the setting `debugLayer` allows it. */
export class Debug {
  static debugLayer: DisplayNode | undefined;
  static mainUIShow = true;

  static init(): void {
    // A second call does nothing while the overlay lives, so buttons and listeners are not
    // doubled.
    if (!zvCfg.debugLayer || overlay()) return;
    // The static field must be set before `initBtnTest`, because `createBtn` finds its parent
    // through `overlay()`.
    const layer = (Debug.debugLayer = stage.addChild(new DisplayNode()));
    layer.name = "debugLayer";
    layer.zOrder = DEBUG_ORDER;
    layer.visible = false;
    Debug.mainUIShow = true;
    Debug.initBtnTest();
    Debug.initServiceTime(layer);
    Debug.creatTest("调试", SWITCH.x, SWITCH.y);
    stage.on(NodeEvent.KEY_UP, Debug, Debug.onKeyDown);
  }

  /** Leaves only the world on screen, or brings the rest back. */
  static hideOrShowUi(): false | undefined {
    if (!overlay()) return false;
    Debug.mainUIShow = !Debug.mainUIShow;
    // The world and the overlay itself are spared. The switch from `creatTest` is a child of the
    // stage too, so it goes with the rest; the overlay's own button or the key brings everything
    // back.
    for (const child of stage.children) {
      if (child.name !== "debugLayer")
        child.visible = child.name === "FightLayer" || Debug.mainUIShow;
    }
    return undefined;
  }

  /** A switch for the overlay, outside it so that it can be reached while the overlay is hidden. */
  static creatTest(label: string, x: number, y: number): void {
    const area = stack(
      { x, y, width: 150, height: 60, alpha: 0.5, sortingOrder: DEBUG_ORDER },
      {
        ground: shape("#555555", { inset: 0 }),
        title: text(label, { color: "#ffff00", fontSize: 25 }),
      },
    ).create();
    stage.addChild(area.set({ name: label })).onClick(Debug, Debug.debugStateChange);
  }

  static createBtn(label: string, x: number, y: number): UIComponent {
    const button = stack(
      { x, y, height: 60, padding: [0, 20] },
      {
        ground: shape("#000000", { inset: 0 }),
        title: text(label, { color: "#ffff00", fontSize: 40 }),
      },
    ).create();
    overlay()?.addChild(button);
    // The label goes along as the argument by which `onBtnClick` finds the action.
    return button.onClick(Debug, Debug.onBtnClick, [label]);
  }

  /**
   * Writes to the console only those pictures and loaded resources whose key contains "?".
   */
  static outResList(): void {
    for (const { key, width, height } of resources.pictureList) {
      if (key.includes("?")) console.log("textureMap", key, "宽高", width, height);
    }
    for (const key of resources.loadedList) if (key.includes("?")) console.log("loadedMap", key);
  }

  /** Shows or hides the overlay; false when there is none. */
  static debugStateChange(): boolean {
    const layer = overlay();
    if (!layer) return false;
    layer.visible = !layer.visible;
    if (layer.visible) {
      GM_Ctr.ins.canUseGM = true;
      // Not awaited: the overlay shows at once and the page joins it when loaded.
      void Debug.initTrialPage(layer);
    } else stage.showStats = false;
    return true;
  }

  /** Its script comes when the overlay first shows. */
  private static async initTrialPage(layer: DisplayNode): Promise<void> {
    const { createTrialPage } = await import("./trialPage");
    // Checked after the wait, not before: the layer may have been destroyed meanwhile, or an
    // earlier showing may already have added the page.
    if (layer.destroyed || layer.children.some(({ name }) => name === "trialPage")) return;
    const page = createTrialPage(() => (layer.visible = false));
    layer.addChild(page.set({ name: "trialPage", ...TRIAL_PAGE }));
  }

  private static initBtnTest(): void {
    // The first button sits at 260, the second at 340, and so on down.
    Object.keys(TESTS).forEach((label, at) =>
      Debug.createBtn(label, BUTTONS.x, BUTTONS.y + at * BUTTONS.step),
    );
  }

  private static initServiceTime(layer: DisplayNode): void {
    // One step above the first button, at 180, and deaf to taps.
    const place = { x: BUTTONS.x, y: BUTTONS.y - BUTTONS.step, touchable: false };
    const time = text("", {
      ...place,
      color: "#ffff00",
      fontSize: 40,
      stroke: 6,
      strokeColor: "#000000",
    }).create();
    const show = () => (time.text = DateUtil.getYTD_hms(ServerTime.serverMS));
    show();
    // The clock ticks only while the overlay is visible; a server time update redraws it in either
    // case.
    timer.loop(1000, layer.addChild(time), () => layer.visible && show());
    E.ins.on(EventName.SERVER_TIME_UPDATE, time, show);
  }

  private static onBtnClick(label: string): void {
    TESTS[label]?.();
  }

  /**
   * Bound to the release of the key, so holding it down toggles only once.
   */
  private static onKeyDown({ key }: KeyboardEvent): void {
    if (key === TOGGLE_KEY) Debug.debugStateChange();
  }
}

function overlay(): DisplayNode | undefined {
  // A destroyed layer counts as none, which lets `init` build a new one.
  return Debug.debugLayer?.destroyed ? undefined : Debug.debugLayer;
}
