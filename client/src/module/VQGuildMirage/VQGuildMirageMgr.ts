import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, toJson } from "../../../message/commands";
import { GuildDonateType, PopupType } from "../../../message/enums";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { ask } from "../../manager/ask";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQMirageTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { toldKeys } from "../popup/ledger";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import type { GuildWorldPart } from "../VQGuildWorld/mgr/GuildWorldPart";
import { VqGuildActivityManager } from "../VQGuildWorld/mgr/VqGuildActivityManager";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { GuildActivity } from "../VQGuildWorld/rules/activities";
import { PetMgr } from "../VQPet/PetMgr";
import { departures, whyNoBlessing, whyNoBox } from "./rules";

const NOT_SIGNED_UP = -1;

/** After midnight yesterday's queues still stand, and their last car has left. */
export const gameDay = (): number =>
  DateUtil.getZeroToday(ServerTime.serverTime, DateUtil.resetHour);

/**
 * The player's part in the guild's mirage: his requests, and the pets of those who have signed up.
 * The cars, the queues and the boxes are `DC.mirageData`.
 */
export class VQGuildMirageMgr implements GuildWorldPart {
  static get ins(): VQGuildMirageMgr {
    return single(VQGuildMirageMgr);
  }

  /** By user name. */
  miragePetData: Record<string, DeputyGS2C> = {};
  /** The next pet that comes is to be looked at: that of whom he has tapped last. */
  isOpenPet = false;
  private lookedAt = "";
  /** The preview has been offered since the game was started. */
  miragePreviewOpen = false;
  /** He has drawn his box today. */
  _mirageBoxReward = false;
  /** The server lets the cars leave today. */
  isHere = false;

  constructor() {
    VQGuildSLGDataMgr.ins.join(this);
    GSMIns.onGranted(eCmdType.unionMiragePetData, this, this.onMiragePetData)
      .onGranted(eCmdType.unionMirageApply, this, this.onMirageApply)
      .onGranted(eCmdType.unionMirageBox, this, this.onUnionMirageBox)
      .onGranted(eCmdType.unionMirageBoxInfo, this, ({ value2 }) => {
        [this._mirageBoxReward, this.isHere] = [Boolean(value2[1]), Boolean(value2[2])];
        this.tellChange();
      })
      .onGranted(eCmdType.unionMirageRewardInfo, this, this.tellChange)
      .onGranted(eCmdType.unionGetElementGift, this, this.tellChange)
      .onGranted(eCmdType.unionMirageReward, this, this.onCarsPaid);
    E.ins.on(EventName.VQ_ENTER_MAIN_VIEW_FIRST, this, this.openMiragePreview);
  }

  /** He has signed up for today. */
  get mirageSign(): boolean {
    return DataCenter.getMirageSignType(DC.selfVo.username) !== NOT_SIGNED_UP;
  }

  /** A pet of his could still go along today. */
  get isInvited(): boolean {
    return VQGuildMgr.ins.inGuild && !this.mirageSign && this.nextDeparture !== undefined;
  }

  whyNoBox(): string | undefined {
    const pools = Object.values(DC.mirageData.boxs);
    const isAnyLeft = pools.some((pool) => pool.some(([, left]) => left > 0));
    return whyNoBox(this._mirageBoxReward, isAnyLeft);
  }

  /** When today's cars leave that have not left yet. */
  get nextDepartures(): number[] {
    const { serverTime } = ServerTime;
    const runs = this.isHere && VqGuildActivityManager.ins.checkOpen(GuildActivity.Mirage);
    return runs ? departures(gameDay()).filter((time) => time > serverTime) : [];
  }

  /** None once today's last has left, and on a day without any. */
  get nextDeparture(): number | undefined {
    return this.nextDepartures[0];
  }

  // Requests.

  whyNoBlessing(): string | undefined {
    return whyNoBlessing(ServerTime.serverTime, DC.mirageBlessingGiftCount);
  }

  sendBlessingGift(text: string): void {
    const reason = text ? this.whyNoBlessing() : "祝福语不能为空";
    if (reason) return FloatEffect.upItems(reason);
    ask(this, eCmdType.unionGetBlessingGift, { strvalue: [text] });
  }

  /** Shows the pet that somebody has signed up with, as soon as it is known. */
  sendMiragePetData(username = DC.selfVo.username): void {
    const pet = this.miragePetData[username];
    if (this.isOpenPet) this.lookedAt = username;
    const queues = Object.values(DC.mirageData.signUser);
    const signed = queues.find((queue) => username in queue)?.[username];
    // He may have signed up with another one since.
    if (!pet || (signed && signed.id !== pet.id)) {
      ask(this, eCmdType.unionMiragePetData, {
        strvalue: [toJson([username])],
        parallel: true,
        onFailed: () => this.endLook(username),
      });
      return;
    }
    this.isOpenPet = false;
    E.ins.event(EventName.UNION_MIRAGE_PET_DATA, [username, pet]);
    PetMgr.openOthersPet(pet, null);
  }

  signUp(kind: number, petId: number): void {
    ask(this, eCmdType.unionMirageApply, { value: [kind, petId] });
  }

  claimReward(): void {
    ask(this, eCmdType.unionMirageReward, {});
  }

  drawBox(): boolean {
    return ask(this, eCmdType.unionMirageBox, {});
  }

  claimElementGift(row: number): void {
    ask(this, eCmdType.unionGetElementGift, { value: [row] });
  }

  donate(donation: GuildDonateType): void {
    ask(this, eCmdType.unionMirageDonate, { value: [donation] });
  }

  // The guild's world.

  /** Whoever comes into the game while the cars are leaving hears of it, on the main screen. */
  take(): void {
    const { uiName } = UINameConst.VQMainView;
    const { ins: windows } = FGUIManager;
    if (!windows.getActivePanel(uiName)) return;
    // The map comes anew after a cut line, and he may be in the middle of a mode.
    E.ins.off(EventName.UI_TOP_PAGE_CHANGED, this, this.take);
    if (windows.topPageName === uiName) this.openMiragePreview();
    else E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, this.take);
  }

  openPreview(): void {
    this.openMiragePreview();
  }

  openMiragePreview(): void {
    const { ins: map } = VQGuildSLGDataMgr;
    if (this.miragePreviewOpen || !this.isInvited || map.isNewJoin) return;
    if (!map.checkMirageOpenState() || DC.selfVo.cLv < (VQMirageTbl.level_limit ?? 0)) return;
    if (FGUIManager.ins.getPanel(UINameConst.VQGuildWorldView.uiName)) return;
    if (toldKeys(PopupType.VQGuildMiragePreView).includes(gameDay())) return;
    this.miragePreviewOpen = true;
    E.ins.event(EventName.START_POPUP, [PopupType.VQGuildMiragePreView]);
  }

  clear(): void {
    this.miragePetData = {};
  }

  private tellChange(): void {
    E.ins.event(EventName.VQ_GUILD_MIRAGE_CHANGE);
  }

  // Answers.

  private onMiragePetData({ value1 }: Granted<eCmdType.unionMiragePetData>): void {
    if (!VQGuildMgr.ins.inGuild || !value1[2]) return;
    const [username] = fromJson(value1[1]);
    const pet = new DeputyGS2C().copydata(fromJson(value1[2])[0]);
    this.miragePetData[username] = pet;
    const isOthers = username !== DC.selfVo.username;
    E.ins.event(EventName.UNION_MIRAGE_PET_DATA, [username, pet]);
    if (this.isLookedAt(username) && isOthers) PetMgr.openOthersPet(pet, null);
    this.endLook(username);
  }

  /** Whether the pet that he has signed up with is to be shown as soon as it comes. */
  isLookedAt(username: string): boolean {
    return this.isOpenPet && this.lookedAt === username;
  }

  private endLook(username: string): void {
    if (this.lookedAt === username) this.isOpenPet = false;
  }

  /** He may have signed up with another pet than before. */
  private onMirageApply(): void {
    delete this.miragePetData[DC.selfVo.username];
  }

  /** The data centre has booked it. */
  private onCarsPaid({ value1: [, ...texts] }: Granted<eCmdType.unionMirageReward>): void {
    const gains = texts.flatMap((text) => fromJson(text) ?? []);
    if (gains.length > 0) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, gains]);
    this.tellChange();
  }

  private onUnionMirageBox({ value1 }: Granted<eCmdType.unionMirageBox>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    // The hall shows what was in it; whoever has left it gets a popup.
    if (FGUIManager.ins.getActivePanel(UINameConst.VQGuildMirageBoxRewardView.uiName))
      DC.addInventoryToC(fromJson(value1[1]));
    else DC.onInventoryData(fromJson(value1[1]));
    this._mirageBoxReward = true;
    this.tellChange();
    FGUIManager.ins.closePanel(UINameConst.VQGuildMirageMsgView.uiName);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.UNION_MIRAGE_PET_DATA]: [username: string, pet: DeputyGS2C];
  }
}
