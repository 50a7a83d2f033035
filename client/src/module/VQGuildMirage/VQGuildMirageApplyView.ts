/*
 * Lets the player pick a pet of one kind and sign it up for that kind's queue. Opening sets the
 * kind and subscribes to server grants and events; redraw then rebuilds the seats from
 * `DC.mirageData`, sorted by sign-up time, and ends in refreshSelectPet, which settles which pet
 * is offered. `targetPetData` is shared by the button, its refusal reason and the pet display, so
 * it has to be settled before those are read. Requests go through VQGuildMirageMgr, and their
 * answers come back as grants or as the pet data event.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, type Plain } from "../../../message/commands";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { signUserInfo } from "../../../message/vq/unionPlaces";
import { type MirageSeat, UI_VQGuildMirageApplyView } from "../../../res/ui/VQGuildMirage";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQPetTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { PetSelectEm } from "../Tips/records/pets";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { confirm } from "../VQGuild/view/confirm";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { whyNoCar } from "./rules";
import { VQGuildMirageMgr } from "./VQGuildMirageMgr";
import { auraOf, forCar, VQGuildMirageUtils } from "./VQGuildMirageUtils";

enum Seat {
  Free,
  Taken,
  Locked,
}
/** From the corner of the seat to that of what is told of its pet. */
const INFO = { right: 60, up: 50 };
const EDGE = 20;

/** The queue for the cars of one kind of pets. */
export class VQGuildMirageApplyView extends FUIBase<UI_VQGuildMirageApplyView> {
  static override ui = UI_VQGuildMirageApplyView;

  type = 0;
  targetPetData: DeputyGS2C | undefined = undefined;
  /** The first who has come stands first. */
  showInfoArr: Plain<signUserInfo>[] = [];
  private shownInfo: Plain<signUserInfo> | undefined = undefined;
  /** By the player himself: the one in the queue doesn't take its place. */
  private isChosen = false;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_change.onClick(this, this.onChangePet);
    offer(this, ui.m_btn_sure, this.whyNotAboard, this.onSure);
    ui.m_pet.setClick(() => this.onLookAtPet());
    ui.m_list.itemRenderer = (index, cell) => this.onQueueRender(index, cell);
    ui.m_list.onClickItem(this, (cell) => this.onQueueClick(cell));
    ui.getChild("away")?.onClick(this, () => (ui.m_c1.selectedIndex = 0));
    ui.m_info.setClick(() => this.onLookAtOther());
  }

  override onEnable(type: number): void {
    closeWithoutGuild(this);
    this.type = type;
    this.isChosen = false;
    this.ui.m_title.text = PetMgr.getPetTypeCN2(type);
    GSMIns.onGranted(eCmdType.unionMirageApply, this, this.onMirageApply).onGranted(
      eCmdType.unionMirageApplyInfo,
      this,
      this.redraw,
    );
    E.ins
      .on(EventName.UNION_MIRAGE_PET_DATA, this, this.resPetData)
      .on(EventName.PET_SELECT_MSG, this, this.selectPet);
    const { miragePetData, mirageSign } = VQGuildMirageMgr.ins;
    const own = miragePetData[DC.selfVo.username];
    // A pet already known is taken at once; otherwise, if he has signed up, it is asked for and
    // arrives later through resPetData. Until then the redraw below falls back to an owned pet.
    if (own) this.resPetData(DC.selfVo.username, own);
    else if (mirageSign) VQGuildMirageMgr.ins.sendMiragePetData();
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const queue = Object.values(DC.mirageData.signUser[this.type] ?? {});
    this.showInfoArr = queue.sort((a, b) => a.time - b.time);
    // Seats beyond the present cars are drawn too, as locked ones, and a queue longer than the
    // maximum still shows in full: with a maximum of 5 and 7 signed up there are 7 rows.
    ui.m_list.numItems = Math.max(VQGuildMirageUtils.maxCarNum, queue.length);
    this.refreshSelectPet();
  }

  onQueueRender(index: number, cell: MirageSeat): void {
    const info = this.showInfoArr[index];
    // The index counts from 0: with 3 cars, seats 0 to 2 are open and seat 3 is locked, unless
    // somebody stands on it, as `info` is tested first.
    const isThere = index + 1 <= VQGuildMirageUtils.getCarNum();
    cell.m_c1.selectedIndex = info ? Seat.Taken : isThere ? Seat.Free : Seat.Locked;
    cell.m_own.visible = info?.username === DC.selfVo.username;
    cell.m_lab_name.text = info?.nickname ?? (isThere ? "空位" : "未开");
    if (info) cell.m_head.setOtherHead(info.headIcon, info.cLv, 0, 0, info.sex);
  }

  onQueueClick(cell: MirageSeat): void {
    // The list may reuse its cells, so the child's place is turned into the item's index before it
    // is used on showInfoArr.
    const index = this.ui.m_list.childIndexToItemIndex(this.ui.m_list.getChildIndex(cell));
    if (index < 0) return;
    if (cell.m_c1.selectedIndex === Seat.Free) {
      const reason = this.whyNotAboard();
      return reason ? FloatEffect.upItems(reason) : this.onSure();
    }
    if (cell.m_c1.selectedIndex === Seat.Locked) return FloatEffect.upItems("探宝团等级提升后解锁");
    const at = cell.localToGlobal(0, 0);
    this.showPetInfo(this.showInfoArr[index], at);
  }

  showPetInfo(info: Plain<signUserInfo> | undefined, point: { x: number; y: number }): void {
    const { ui } = this;
    if (!info) return;
    this.shownInfo = info;
    ui.m_c1.selectedIndex = 1;
    const at = ui.globalToLocal(point.x, point.y);
    // Keeps the panel within the right edge: with a width of 750 and a panel of 300 the limit is
    // 430, so a seat at 400 gives 430 instead of 460.
    const right = ui.width - ui.m_info.width - EDGE;
    ui.m_info.setXY(Math.min(at.x + INFO.right, right), at.y - INFO.up);
    ui.m_infoPet.setData({ cfgId: info.petId });
    ui.m_infoName.text = PetMgr.getPetName(info.petId, DC.selfVo.userPetTaletData) ?? "";
    ui.m_infoValue.setVars(auraOf(info.petId));
  }

  private whyNotAboard(): string | undefined {
    const { isHere, nextDeparture } = VQGuildMirageMgr.ins;
    const reason = whyNoCar(isHere, nextDeparture === undefined);
    if (reason) return reason;
    if (!this.targetPetData) return "还没有这一系的灵兽";
    return this.isOnBoard ? "它每一班都跟着，要换先挑一只别的" : undefined;
  }

  /** Joins the queue, or sends another pet in the place of the first. */
  onSure(): void {
    const { targetPetData: pet } = this;
    if (!pet) return;
    const { ins } = VQGuildMirageMgr;
    const signUp = () => ins.signUp(this.type, pet.id);
    // Only leaving another queue needs his consent; a first sign-up or another pet in this same
    // queue is sent straight away.
    if (!ins.mirageSign || this.isInQueue) return signUp();
    confirm("一人只排一队，原来的位子会让出来。换到这一队吗？", signUp);
  }

  onChangePet(): void {
    const tips = FGUITipsManager.ins.getData(EventName.PET_SELECT_TIP);
    const targetPet = this.targetPetData ?? null;
    Object.assign(tips, { type: PetSelectEm.InCar, showType: this.type, targetPet }).show();
  }

  resPetData(username: string, pet: DeputyGS2C | undefined): void {
    if (!pet || username !== DC.selfVo.username) return;
    // His own pet is opened here because onMiragePetData opens only those of others. It works
    // since the manager ends the look after this event, not before.
    if (VQGuildMirageMgr.ins.isLookedAt(username)) return PetMgr.openOthersPet(pet, null);
    // His pet may be signed up for another kind, so it is taken only if it belongs to this queue.
    if (!this.isChosen && VQPetTbl.getCfg(pet.cfgId)?.type === this.type) this.targetPetData = pet;
    this.refreshSelectPet();
  }

  onMirageApply({ value2 }: Pick<Granted<eCmdType.unionMirageApply>, "value2">): void {
    if (!VQGuildMgr.ins.inGuild || !value2[0]) return;
    FloatEffect.upItems("排上了，每一班都跟着");
    this.redraw();
  }

  refreshSelectPet(): void {
    // Until he has chosen, and where that one is no more, his best of that kind.
    const owned = DC.getAllDeputy([], false, this.type);
    // With no pet chosen the id is undefined and matches none, so the first of forCar is taken;
    // with no pet of the kind owned the result is undefined and the texts below say so.
    if (!owned.some(({ id }) => id === this.targetPetData?.id))
      this.targetPetData = forCar(owned)[0];
    const { ui, targetPetData: pet } = this;
    ui.m_pet.setData(pet ?? null);
    const name = pet && PetMgr.getPetName(pet.cfgId, DC.selfVo.userPetTaletData);
    ui.m_lab_pet.text = name ?? "还没有这一系的灵兽";
    ui.m_lab_value.setVars(auraOf(pet?.cfgId));
    ui.m_btn_sure.title = this.isOnBoard ? "已上车" : this.isInQueue ? "换它去" : "上车";
  }

  private get isInQueue(): boolean {
    return DataCenter.getMirageSignType(DC.selfVo.username) === this.type;
  }

  /** The chosen pet is the one that he has sent. */
  private get isOnBoard(): boolean {
    // Undefined must be ruled out: with nothing sent and no pet to offer, both ids are undefined
    // and would count as equal.
    const sent = DC.mirageData.signUser[this.type]?.[DC.selfVo.username]?.id;
    return sent !== undefined && sent === this.targetPetData?.id;
  }

  private selectPet(pet: DeputyGS2C): void {
    this.targetPetData = pet.copyOne();
    this.isChosen = true;
    this.redraw();
  }

  private onLookAtPet(): void {
    if (this.targetPetData) PetMgr.openOthersPet(this.targetPetData, null);
  }

  private onLookAtOther(): void {
    if (!this.shownInfo) return;
    this.ui.m_c1.selectedIndex = 0;
    // Has to be set before the call: sendMiragePetData notes whose pet is wanted only while this
    // is true.
    VQGuildMirageMgr.ins.isOpenPet = true;
    VQGuildMirageMgr.ins.sendMiragePetData(this.shownInfo.username);
  }
}
