/*
 * Holds the souls' window and turns server answers into changes of the player's record. Requests
 * go out through `ask` and `askRecord`; the handlers registered in the constructor write the
 * results to DC.selfVo.vq_horcruxData, panData and hlTop10Data, and then fire events for the
 * views. Record first, event second is the order to keep, because listeners read the record again.
 * Crystals take a path of their own: they are sent off to become stones while the bag has room,
 * and wait among the items otherwise.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import {
  CustomIndexEm,
  CustomKey,
  enumInvZ7Z8Str,
  enumItemType,
  type HorcruxColor,
  PopupType,
  PresentEm,
  ShopTypeEm,
  SoulPlateAction,
  SoulStageAction,
  SummonAction,
} from "../../../message/enums";
import { ItemDecomposeMSG } from "../../../message/game/BagMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import type { HorcruxStage } from "../../../message/vq/soulStages";
import {
  HorcruxBubbleData,
  HorcruxPlateData,
  type HorcruxUserData,
  VQ_oneHorcruxData,
  VQ_oneHSDataArr,
} from "../../../message/vq/VQHorcruxMsg";
import { ask, askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { type ItemPair, VQHQ2StoneLevelTbl, VQHQ2Tbl, VQItemTbl } from "../../tbl";
import { afterPopup } from "../popup/afterPopup";
import { VQHQHunHuanPageCtrl, VQHQHunLingPageCtrl, VQHQZhaoHunPageCtrl } from "./pageCtrls";
import { stoneRoom } from "./rules/lamps";
import { COLOURS } from "./rules/props";
import { VQHPData } from "./rules/VQHPData";

/**
 * The numbers are the tabs that the open and change events carry, and the keys under which the
 * constructor registers the pages.
 */
export enum HQPage {
  Lamp,
  Plates,
  Summon,
  Shop,
  Gifts,
}

/** Summons after which their play may be skipped. */
export const SKIP_FROM = 100;
/** 云娘 asks which lamp it is to be. */
const CHOICE_DIALOG = 8009;

/** The souls: their window, and every answer that changes the player's record. */
export class VQHQCtrl extends PageMainCtrl {
  static get inst(): VQHQCtrl {
    return single(VQHQCtrl);
  }

  /** A summon has been shown in this run. */
  static zhaohunShow = false;

  override uiInfo = UINameConst.VQHQMainView;
  /** The player's plates as they lie, by colour. */
  readonly panData: Record<number, VQHPData> = {};
  /** Who has reached a stage, by its key. */
  hlTop10Data: Record<string, HorcruxStage> = {};

  /**
   * The lamp at the front is the one being shown or about to be; it leaves the queue when its view
   * is destroyed.
   */
  private readonly newLamps: number[] = [];
  /** The crystals of each request whose stones have not come yet. */
  private readonly turning = new Map<ItemDecomposeMSG, number>();

  constructor() {
    super();
    VQHQCtrl.zhaohunShow = false;
    this.registerCtrl(HQPage.Lamp, VQHQHunLingPageCtrl);
    this.registerCtrl(HQPage.Plates, VQHQHunHuanPageCtrl);
    this.registerCtrl(HQPage.Summon, VQHQZhaoHunPageCtrl);
    this.registerCtrl(HQPage.Shop, UINameConst.VQRedeemShopView, [ShopTypeEm.HQ]);
    this.registerCtrl(HQPage.Gifts, UINameConst.VQPresentTabView, [PresentEm.Horcrux]);
    // Each colour needs its plate here before the record arrives, since resetPan writes into these
    // objects and creates none.
    for (const colour of COLOURS) this.panData[colour] = new VQHPData();

    E.ins
      .on(EventName.VQ_HQ_MAIN_OPEN_CLOSE, this, this.onOpenView)
      .on(EventName.VQ_HQ_MAIN_TAB_CHANGE, this, this.refresh)
      .on(EventName.CHANGEITEM_COUNT, this, this.onBagItemAdd)
      .on(EventName.ON_EVERY_DAY, this, this.followStages)
      .on(EventName.INIT_SELFSETOVER, this, this.onRecordSet);
    GSMIns.onGranted(eCmdType.horcrux1, this, this.onHorcrux1)
      .onGranted(eCmdType.horcrux2, this, this.onHorcrux2)
      .onGranted(eCmdType.horcrux3, this, this.onHorcrux3)
      .onGranted(eCmdType.horcrux4, this, this.onHorcrux4)
      .onGranted(eCmdType.horcrux5, this, this.onHorcrux5)
      .onGranted(eCmdType.horcrux6, this, this.onHorcrux6)
      .onGranted(eCmdType.horcrux7, this, this.onHorcrux7)
      .onRecord(VQ_oneHSDataArr, this, this.onOneHSDataArr)
      .onRecord(VQ_oneHorcruxData, this, this.onOneHLData);
  }

  private get souls(): HorcruxUserData {
    return DC.selfVo.vq_horcruxData;
  }

  /** The player takes the results of a summon as a plain reward. */
  get skipsSummon(): boolean {
    const { VQHQZhaoHunSkipAni: index } = CustomIndexEm;
    const isOn = DC.getCustomData<number>(index, CustomKey.VQHQZhaoHunSkipAni) === 1;
    // The switch alone is not enough: with it on, 99 summons still play and 100 may be skipped.
    return isOn && this.souls.allCount >= SKIP_FROM;
  }

  set skipsSummon(isOn: boolean) {
    const { VQHQZhaoHunSkipAni: index } = CustomIndexEm;
    DC.setCustomData(index, CustomKey.VQHQZhaoHunSkipAni, Number(isOn));
  }

  /** Until a lamp fights, the choice of the first one stands before the window. */
  onOpenView(opens: boolean, tab: number = HQPage.Lamp, ani = enumWindowAniType.Scale): void {
    if (!opens || this.souls.curId) return this.openOrCloseMainView(opens, tab, ani);
    // Taking the listener off first keeps it single when the window is asked for again before the
    // dialog has ended.
    E.ins.off(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.onDialogEnd);
    E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.onDialogEnd);
    E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, CHOICE_DIALOG]);
  }

  /** Soul crystals become stones as they arrive. What finds no room in the stone bag waits among the items. */
  onBagItemAdd({ id, num }: Pick<ItemGS2C, "id" | "num">): void {
    if (num > 0 && isCrystal(id) && this.stoneRoom > 0) this.useCrystals(id, num, true);
  }

  sendGetFreeHs(lamp: number, onFailed?: () => unknown): void {
    // Once the free stone is taken, nothing is sent and onFailed is not called either.
    if (this.souls.isGetReward3To1) return;
    ask(this, eCmdType.horcrux6, { value: [2, lamp], onFailed });
  }

  /** Lights the lamp, or raises it. */
  raiseLamp(lamp: number): void {
    // A lamp that is not lit has no entry and sends level 0. The level sent is the present one;
    // the new one comes with the answer to onHorcrux1.
    const level = this.souls.horcruxDic[lamp]?.lv ?? 0;
    ask(this, eCmdType.horcrux1, { value: [lamp, level] });
  }

  chooseLamp(lamp: number, onChosen?: () => unknown): void {
    ask(this, eCmdType.horcrux3, { value: [1, lamp], quiet: true }, onChosen);
  }

  /** Who has reached them: he may be among the first. */
  askStages(lamp: number): void {
    // The level is 0 because a look claims nothing. askAllStages sends one such request per lamp
    // in a single loop, hence `parallel`.
    ask(this, eCmdType.horcrux7, {
      value: [SoulStageAction.Look, lamp, 0],
      quiet: true,
      parallel: true,
    });
  }

  /** The reward for one's own stage. */
  claimStage(lamp: number, stageLevel: number): void {
    ask(this, eCmdType.horcrux7, { value: [SoulStageAction.Own, lamp, stageLevel] });
  }

  onHorcrux3({ value2: [, lamp] }: Granted<eCmdType.horcrux3>): void {
    // Must be tested before curId is set. Until a first lamp is chosen followStages asks nothing,
    // so this choice makes up for it.
    if (!this.souls.curId) this.askAllStages();
    this.souls.curId = lamp;
    E.ins.event(EventName.VQ_HQ_HL_FIGHT, [lamp]);
  }

  onOneHSDataArr({ arr }: VQ_oneHSDataArr): void {
    for (const stone of arr) this.souls.stoneDic[stone.id] = stone;
    E.ins.event(EventName.VQ_HQ_NEW_HS_IN_BAG);
  }

  onOneHLData(lamp: VQ_oneHorcruxData): void {
    this.souls.horcruxDic[lamp.id] = lamp.copyOne();
    this.askStages(lamp.id);
    this.newLamps.push(lamp.id);
    // Only a lamp that finds the queue empty is greeted at once. If lamps 3 and 5 arrive together,
    // 3 is shown, and 5 follows when onUIDestroyed has removed 3.
    if (this.newLamps.length === 1) this.greetLamp();
  }

  protected override onUIDestroyed(uiName: string): void {
    super.onUIDestroyed(uiName);
    // Other windows report their end here too; only the greeting's own may move the queue on.
    if (uiName !== UINameConst.VQHQHLGetView.uiName) return;
    this.newLamps.shift();
    this.greetLamp();
  }

  /** New lamps are shown one after the other. */
  private greetLamp(): void {
    const lamp = this.newLamps.at(0);
    if (lamp === undefined) return;
    const view = UINameConst.VQHQHLGetView;
    afterPopup(view, () =>
      FGUIManager.ins.createOrOpenPanel2(view, {
        args: [lamp, false],
        // If the view cannot open it will not be destroyed either, and the queue would never move.
        // Emptied, it lets the next new lamp start afresh.
        openErrorBack: () => (this.newLamps.length = 0),
      }),
    );
  }

  private onDialogEnd(groupId: number): void {
    // The event also comes for other dialogs, so the listener stays on until the right one has
    // ended.
    if (groupId !== CHOICE_DIALOG) return;
    E.ins.off(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.onDialogEnd);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHLSelectView);
  }

  private onRecordSet(): void {
    this.followStages();
    for (const colour of COLOURS) this.resetPan(colour);
    // Comes after the plates are set, and asks for stones only while the bag has room.
    this.useWaitingCrystals();
  }

  /** Others raise their lamps from day to day. */
  private followStages(): void {
    if (this.souls.curId) this.askAllStages();
  }

  /** A stage that ten have reached pays everybody, also whoever has not lit that lamp. */
  private askAllStages(): void {
    for (const { id } of VQHQ2Tbl.getAllCfg()) this.askStages(id);
  }

  private get stoneRoom(): number {
    // Crystals on their way count as stones already, one for one. With room for 200, 150 in the
    // bag and 20 turning, 30 are left.
    const coming = [...this.turning.values()].reduce((sum, num) => sum + num, 0);
    return stoneRoom() - Object.keys(this.souls.stoneDic).length - coming;
  }

  private useWaitingCrystals(): void {
    // The room is worked out anew for each stack, because useCrystals has just added the one
    // before to `turning`.
    for (const { id, num } of DC.selfVo.bagData.itemArr.filter((item) => isCrystal(item.id)))
      if (this.stoneRoom > 0) this.useCrystals(id, num, false);
  }

  /** As many as there is room for. `isFind`: another find may be just like the one before it. */
  private useCrystals(id: number, num: number, isFind: boolean): void {
    const request = ItemDecomposeMSG.with({ itemArr: [ItemGS2C.of(id, num)], valArr: [1] });
    // Runs on success and on failure alike; an entry left behind would hold its room for good.
    const end = () => this.turning.delete(request);
    const options = { answer: VQ_oneHSDataArr, parallel: isFind, onFailed: end };
    // Noted only when the request has really gone out, since otherwise `end` might never be called
    // to remove it.
    if (askRecord(this, request, options, end)) this.turning.set(request, num);
  }

  private resetPan(colour: HorcruxColor): void {
    const plate = this.souls.hsfDic[colour];
    // A colour without a plate is laid out as level 1. The ground is set before the stones that
    // lie on it.
    this.panData[colour].resetBottom(VQHQ2StoneLevelTbl.getCfg(plate?.lv ?? 1)?.map_id ?? 0);
    this.panData[colour].refreshStones(plate);
  }

  private onHorcrux1(reply: Granted<eCmdType.horcrux1>): void {
    const [, lamp, lv] = reply.value2;
    DC.onInventoryData(fromJson(reply.value1[1]));
    // The level has to be in the record before the event, as VQHQHLFormView reads it from there to
    // decide which stage to show.
    this.souls.horcruxDic[lamp] = VQ_oneHorcruxData.with({ id: lamp, lv });
    E.ins.event(EventName.VQ_HQ_HL_LV_UP, [lamp]);
    this.askStages(lamp);
  }

  /** The stones that a plate has gained or lost have left the bag, or are back in it. */
  private onHorcrux2(reply: Granted<eCmdType.horcrux2>): void {
    const [, action, colour] = reply.value2;
    const { hsfDic, stoneDic } = this.souls;
    // With no plate before, an empty one stands in, and each stone of the new plate counts as
    // moved.
    const before = hsfDic[colour] ?? new HorcruxPlateData();
    const plate = new HorcruxPlateData().copydata(fromJson(reply.value1[1]));
    // The place of a stone as text, so that two places compare by content. A stone that is not on
    // the plate has index -1 and gives "undefined".
    const placeOf = ({ storeArr, storeX_Y }: HorcruxPlateData, id: number) =>
      String(storeX_Y[storeArr.findIndex((stone) => stone.id === id)]);
    // Both newly laid stones and those that were shifted on the plate: from "undefined" to a
    // place, or from one place to another.
    const moved = plate.storeArr.filter(({ id }) => placeOf(plate, id) !== placeOf(before, id));
    const gone = before.storeArr.filter(({ id }) => placeOf(plate, id) === "undefined");
    hsfDic[colour] = plate;
    // A stone that was only shifted is not in the bag, and deleting its id then does nothing.
    for (const { id } of moved) delete stoneDic[id];
    // After a raise the stones missing from the plate are not put back into the bag.
    if (action !== SoulPlateAction.Raise) for (const stone of gone) stoneDic[stone.id] = stone;
    this.resetPan(colour);
    // Stones laid from the bag make room for crystals. Shifted ones count here too, which does no
    // harm, as useWaitingCrystals checks the room itself.
    if (moved.length > gone.length) this.useWaitingCrystals();
    const idsOf = (stones: { id: number }[]) => stones.map(({ id }) => id);
    if (action === SoulPlateAction.Set) E.ins.event(EventName.VQ_HQ_HS_UP, [colour, idsOf(moved)]);
    else if (action === SoulPlateAction.TakeOff)
      E.ins.event(EventName.VQ_HQ_HS_DOWN, [colour, idsOf(gone)]);
    else E.ins.event(EventName.VQ_HQ_HP_LV_UP, [colour]);
  }

  /** The power rises with each light that the page shows; with no page to show it, at once. */
  private onHorcrux4(reply: Granted<eCmdType.horcrux4>): void {
    const { fire } = this.souls;
    // Taken before the next line overwrites them: the page needs the old values to play its way to
    // the new ones.
    const { lv, layer, num } = fire;
    Object.assign(fire, { lv: reply.value2[1], layer: reply.value2[2], num: reply.value2[3] });
    const steps = fromJson(reply.value1[1]);
    const page = FGUIManager.ins.getActivePanel(this.uiInfo.uiName) && this.lampPage;
    if (page) page.onLightingBack(lv, layer, num, steps);
    else for (const step of steps) DC.onCombatChag(step);
    // The page plays by now, and waits with the next price.
    DC.onInventoryData(fromJson(reply.value1[2]));
  }

  private get lampPage() {
    // Undefined while another tab is selected; onHorcrux4 then applies the steps at once.
    const page = this._ctrlDic.get(HQPage.Lamp) as VQHQHunLingPageCtrl;
    return page.isSelected ? page.view : undefined;
  }

  private onHorcrux5(reply: Granted<eCmdType.horcrux5>): void {
    const [, action, countBig, countSmall, allCount] = reply.value2;
    const [, results, inv, bubbles] = reply.value1;
    this.souls.paoArr = fromJson(bubbles).map((bubble) => HorcruxBubbleData.with(bubble));
    // Comes before skipsSummon is read below, so the new count decides: a summon that brings 90 to
    // 100 can already be skipped if the switch is on.
    Object.assign(this.souls, { countBig, countSmall, allCount });
    const delta = new InventoryAddGS2C().copydata(fromJson(inv));
    // The view of the results shows them itself, unless the souls have been left meanwhile.
    const isWatched =
      this.mainView ?? FGUIManager.ins.getActivePanel(UINameConst.VQHQLotteryView.uiName);
    // The usual reward popup is held back only for a summon that is played and has a window to
    // play in. A skipped one, or any other action, keeps it.
    if (action === SummonAction.Summon && !this.skipsSummon && isWatched)
      delta.z7z8Str = enumInvZ7Z8Str.noPopSettlement;
    DC.onInventoryData(delta);
    if (action === SummonAction.Summon) E.ins.event(EventName.VQ_HQ_LOTTERY, [fromJson(results)]);
    else E.ins.event(EventName.VQ_HQ_LOTTERY_GET);
  }

  private onHorcrux6(): void {
    // From here on sendGetFreeHs sends nothing more.
    this.souls.isGetReward3To1 = true;
    const page = this._ctrlDic.get(HQPage.Plates) as VQHQHunHuanPageCtrl;
    if (page.isSelected) page.view?.onFreeHsCredit();
  }

  private onHorcrux7(reply: Granted<eCmdType.horcrux7>): void {
    const [, action, lamp, stageLevel] = reply.value2;
    // Merged by key, so an answer about one lamp leaves the stages of the others as they were.
    Object.assign(this.hlTop10Data, fromJson(reply.value1[2]));
    const { hl_reward, hl_top, hl_arr } = this.souls;
    // These are the record's own arrays, so the push below changes the record. A look has no array
    // here and adds nothing.
    const claimed: Partial<Record<SoulStageAction, string[]>> = {
      [SoulStageAction.Own]: hl_reward,
      [SoulStageAction.TopTen]: hl_top,
      [SoulStageAction.AllServer]: hl_arr,
    };
    // Lamp 3 claimed for level 21 is kept as "3_21".
    claimed[action]?.push(`${lamp}_${stageLevel}`);
    DC.onInventoryData(fromJson(reply.value1[1]));
    E.ins.event(EventName.VQ_HQ_STAGES_CHANGE);
    if (action === SoulStageAction.TopTen) E.ins.event(EventName.VQ_HL_TOP10_REWARD_TAKE);
    if (action === SoulStageAction.AllServer) E.ins.event(EventName.VQ_HL_ALL_SVR_REWARD_TAKE);
  }
}

/**
 * An id without a row in the item table is no crystal.
 */
const isCrystal = (id: number): boolean => VQItemTbl.getCfg(id)?.type === enumItemType.tp_4;

/**
 * Merges the types of these events' values into those of E and leaves nothing behind at run time.
 * Events fired here without values are not listed.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_HQ_MAIN_OPEN_CLOSE]: [opens: boolean, tab?: number, animation?: number];
    [EventName.VQ_HQ_MAIN_TAB_CHANGE]: [tab: number];
    [EventName.VQ_HQ_HL_FIGHT]: [lamp: number];
    [EventName.VQ_HQ_HL_LV_UP]: [lamp: number];
    [EventName.VQ_HQ_HS_UP]: [colour: HorcruxColor, stoneIds: number[]];
    [EventName.VQ_HQ_HS_DOWN]: [colour: HorcruxColor, stoneIds: number[]];
    [EventName.VQ_HQ_HP_LV_UP]: [colour: HorcruxColor];
    [EventName.VQ_HQ_LOTTERY]: [results: ItemPair[]];
  }
}
