import { DisplayNode, NodeEvent, type Pointer, stage, UIComponent, uiRoot } from "../../../engine";
import { PlusUtils } from "../utils/PlusUtils";
import { E } from "./E";
import { EventName } from "./EventName";

/** The bar at the foot of a phone with a notch. */
const HOME_BAR = 22;
/** Pop-up windows leave the bottom menu free. */
const BOTTOM_MENU = 160;

const POINTER_EVENTS = [
  NodeEvent.DOWN,
  NodeEvent.MOVE,
  NodeEvent.UP,
  NodeEvent.CLICK,
  NodeEvent.WHEEL,
];

/** Where the worlds are drawn, behind the UI. It is the target of every tap beside all controls. */
export class FightLayer extends DisplayNode {
  /** The root of the exploration scene. It hears the taps on the layer too. */
  readonly mapLayer = this.addChild(new DisplayNode());
  /** Its origin is the middle of the screen. */
  readonly mapCenterLayer = this.addChild(new DisplayNode());

  constructor() {
    super();
    this.name = "FightLayer";
    this.isBatchedApart = true; // it may rest behind a window
    this.opaque = true;
    this.mapLayer.opaque = false;
    for (const type of POINTER_EVENTS)
      this.on(type, null, (pointer: Pointer) => this.passOn(pointer));
  }

  protected override parentChanged(): void {
    this.setSize(stage.width, stage.height);
    this.mapCenterLayer.setXY(stage.width / 2, stage.height / 2);
  }

  private passOn(pointer: Pointer): void {
    if (pointer.target === this && this.mapLayer.mouseEnabled)
      this.mapLayer.event(pointer.type, pointer);
  }
}

/** The layers of the stage beside the UI root: the fight layer below it, the others above. */
export class LayerManager {
  static fightLayer: FightLayer;
  static _uiLayer: UIComponent;
  static _popWindowLayer: UIComponent;
  static _topLayer: UIComponent;

  static init(): void {
    if (LayerManager.fightLayer?.onStage) return;
    LayerManager.fightLayer = stage.addChildAt(new FightLayer(), 0);
    let index = stage.getChildIndex(uiRoot);
    const layer = (name: string) =>
      stage.addChildAt(new UIComponent().set({ name, holdsTaps: true }), ++index);
    LayerManager._uiLayer = layer("uiLayer");
    LayerManager._popWindowLayer = layer("popWindowLayer");
    LayerManager._topLayer = layer("topLayer");
    LayerManager.reHandler();
    LayerManager.reStage();
    stage.on(NodeEvent.RESIZE, LayerManager, LayerManager.reStage);
  }

  static reStage(): void {
    LayerManager._popWindowLayer.setSize(stage.width, stage.height - BOTTOM_MENU);
    LayerManager._topLayer.setSize(stage.width, stage.height);
  }

  static reHandler(): void {
    LayerManager._uiLayer.set({
      left: 0,
      right: 0,
      top: 0,
      bottom: PlusUtils.isIphoneX() ? HOME_BAR : 0,
    });
  }

  static closeAllPOPWindow(): void {
    LayerManager._popWindowLayer.removeChildren();
    E.ins.event(EventName.SET_VIEWBG_SHOW, false);
    E.ins.event(EventName.SET_BOTTOMMENU_SHOW, true);
    LayerManager._popWindowLayer.setSize(0, 0);
  }
}

declare module "./E" {
  interface Payloads {
    [EventName.SET_VIEWBG_SHOW]: [shows: boolean];
    [EventName.SET_BOTTOMMENU_SHOW]: [shows: boolean];
  }
}
