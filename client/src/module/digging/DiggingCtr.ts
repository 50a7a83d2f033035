/*
 * Stands between the server and the mine's views. Records that arrive are put into `DiggingData`
 * before the activity's listeners are told, and items won are passed on to `DC` as one inventory
 * delta. The static methods send the requests and go through the single instance, which also holds
 * the current entrance and the dot names of each entrance. Its listeners are registered in the
 * constructor, so nothing is heard until `ins` has been used once.
 */
import {
  DiggingBuyShopC2GS,
  DiggingOpenBoxGS2C,
  DiggingOpenLevelC2GS,
  DiggingOpenLevelGS2C,
  DiggingUserData,
  GetDiggingUserDataC2GS,
} from "../../../message/game/DiggingMsg";
import { enumInvZ7Z8Str } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { zvCfg } from "../../../cfg/zvCfg";
import { askRecord, sendOnce } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQActivity1Tbl } from "../../tbl";
import { ActivityChange } from "../VQActivity/ActivityChange";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { DiggingConfig } from "./DiggingConfig";
import { DiggingData } from "./DiggingData";
import { type LayerShopRow, type LayerShopState, layerShopState, TRIGGER } from "./rules/layerShop";

/** The names of the dots of one entrance. */
export interface DiggingDots {
  diggingWaCount: string;
  diggingShopFirst: string;
  diggingShopCanBuy: string;
  diggingGift: string;
}

/** Opens the crystal mine and takes the server's word on it. */
export class DiggingCtr {
  static get ins(): DiggingCtr {
    return single(DiggingCtr);
  }

  _curPos = 0;
  readonly dotsByPos = new Map<number, DiggingDots>();

  constructor() {
    E.ins
      .on(EventName.OPEN_DIGGING_VIEW, this, this.openView)
      .on(EventName.OPEN_DIGGING_SHOP_VIEW, this, this.openShopView);
    GameSocketManager.ins
      .onRecord(DiggingUserData, this, this.onDiggingUserData)
      .onRecord(DiggingOpenBoxGS2C, this, this.onDiggingOpenBoxGS2C)
      .onRecord(DiggingOpenLevelGS2C, this, this.onDiggingOpenLevelGS2C);
  }

  /**
   * Has to run for an entrance before its views are built: `DiggingView` looks the names up in
   * `onAwake` and binds no dots if there are none.
   */
  static setMap(
    pos: number,
    diggingWaCount: string,
    diggingShopFirst: string,
    diggingShopCanBuy: string,
    diggingGift: string,
  ): void {
    const dots = { diggingWaCount, diggingShopFirst, diggingShopCanBuy, diggingGift };
    DiggingCtr.ins.dotsByPos.set(pos, dots);
  }

  static getByPos(pos: number): DiggingDots | undefined {
    return DiggingCtr.ins.dotsByPos.get(pos);
  }

  /** The entrance of the mine that runs. */
  static get curPos(): number {
    const { ins } = DiggingCtr;
    const isHeld = (pos: number) => VQActivityManager.ins.getNodeArrByPos(pos).length > 0;
    // Reading may also write: if the remembered entrance holds no activity, the first row of this
    // trigger that does is remembered instead. If there is none, the old value stays, so a caller
    // must still expect an empty node list for it.
    if (!isHeld(ins._curPos)) {
      const row = VQActivity1Tbl.getCfgByTrigger(TRIGGER).find(({ pos }) => isHeld(pos));
      if (row) DiggingCtr.curPos = row.pos;
    }
    return ins._curPos;
  }
  static set curPos(pos: number) {
    DiggingCtr.ins._curPos = pos;
  }

  static GetDiggingUserDataC2GS(): void {
    GameSocketManager.sendServer(new GetDiggingUserDataC2GS());
  }

  static DiggingOpenLevelC2GS(): void {
    // Asked in the name of `DiggingCtr.ins`, and `DiggingView.isBusy` looks for it under that same
    // name. With another asker the view would let taps through while the player is on the way
    // down.
    askRecord(DiggingCtr.ins, new DiggingOpenLevelC2GS(), { answer: DiggingUserData });
  }

  static buyShop(shopId: number): void {
    sendOnce(DiggingBuyShopC2GS.with({ shopId }));
  }

  static checkShopState(row: Pick<LayerShopRow, "id" | "layer">): LayerShopState {
    return layerShopState(row, DiggingData.ins.info);
  }

  /** Asks for the record once; testers may look at a sample. */
  static requireInfo(): void {
    const { ins } = DiggingData;
    // The sample replaces whatever record is held at each call. Otherwise a request goes out as
    // long as no record is there, and its answer arrives in `onDiggingUserData`.
    if (DiggingConfig.isTest && zvCfg.debugLayer) ins.setInfo(ins.getServerTmp());
    else if (!ins.info) DiggingCtr.GetDiggingUserDataC2GS();
  }

  openView(): void {
    // The panel does not wait for the answer; until the record comes the view draws its face
    // without slates.
    DiggingCtr.requireInfo();
    FGUIManager.ins.createOrOpenPanel(UINameConst.DiggingView);
  }

  openShopView(): void {
    DiggingCtr.requireInfo();
    const node = VQActivityManager.ins.getNodeArrByPos(DiggingCtr.curPos).at(0);
    if (!node) return;
    VQActivityManager.ins.openOver(node, UINameConst.VQActivityScoreView, {
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  private onDiggingUserData(record: DiggingUserData): void {
    // Comes before the events, so that whoever hears them reads the new layer.
    DiggingData.ins.setInfo(record);
    for (const { id } of VQActivityManager.ins.getNodeArrByPos(DiggingCtr.curPos))
      E.ins.event(EventName.ACTIVITY_DATA_CHANGE, [ActivityChange.DataChanged, id]);
  }

  private onDiggingOpenBoxGS2C({ grid_x, grid_y, invArr }: DiggingOpenBoxGS2C): void {
    // There is no slate for a position outside the grid, nor for any position before the first
    // record.
    const slate = DiggingData.ins.getItemDataByPos([grid_x, grid_y]);
    if (!slate) return console.error("DiggingOpenBoxGS2C", grid_x, grid_y);
    // What a statue has held comes as a delta of its own.
    if (invArr.length === 0 || slate.spotTbl?.id) return;
    const gains = new InventoryAddGS2C();
    // `DiggingView` takes up only deltas with the `digging` tag, so this one does not use up an
    // award that is queued there.
    gains.z7z8Str = enumInvZ7Z8Str.floatingText;
    for (const inv of invArr) gains.addInv(inv, true);
    DC.onInventoryData(gains);
  }

  private onDiggingOpenLevelGS2C({ invArr }: DiggingOpenLevelGS2C): void {
    // A descent that brings nothing sends no empty delta on.
    if (invArr.length === 0) return;
    const gains = new InventoryAddGS2C();
    for (const inv of invArr) gains.addInv(inv, true);
    DC.onInventoryData(gains);
  }
}
