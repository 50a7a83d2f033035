/*
 * Draws the nine slots, the bag, the presets and the lineup, and turns taps and drags into
 * requests to the manager. Server data is the source: handlers for its events redraw the parts
 * concerned, while the view itself keeps only the chosen preset, the drag and what is needed for
 * effects. A press picks a cargo, liftOut reports lifting, moving and dropping, and a drop ends in
 * a battle message for a slot, or for 0, the bag. Presets are shown as soon as they are chosen and
 * corrected from the user data when no request is under way.
 */
import { NodeEvent, type Pointer, timer, type UIObject } from "../../../../engine";
import { FuncModuleEnum, FunctionOpenType } from "../../../message/enums";
import { LingBaoPresetSaveC2GS } from "../../../message/game/LingBaoMsg";
import { UserDeputyDataGS2C } from "../../../message/game/UserDeputyData";
import { HERO_ID } from "../../../message/lineup";
import { type PresetRow, UI_VQLingBaoView } from "../../../res/ui/VQLingBao/main";
import { isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  FUIBase,
  type UIInfo,
  UINameConst,
} from "../../manager/FGUI";
import { type ItemPair, VQLingBaoPosTbl, VQLingBaoTbl, VQPropTbl } from "../../tbl";
import { liftOut } from "../../tools/liftOut";
import { isClickUI } from "../../utils/VQViewUtils";
import { isNeedShowRZQiPao, recordShowRZQiPao, RZQiPaoTypeEm } from "../../VQDefines";
import { FloatEffect } from "../floatText/FloatEffect";
import { costOfWay, tellSpent } from "../item/tellSpent";
import { VQItem } from "../item/VQItem";
import { offerJump } from "../jump/offerJump";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { showLineupPlace } from "../VQPet/lineupPlace";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import type { LingBaoBagItem } from "./LingBaoBagItem";
import "./LingBaoBagItem";
import type { LingBaoSlot } from "./LingBaoSlot";
import "./LingBaoSlot";
import { openTips, showInCell, typeName } from "./lingbaoLook";
import { levelCost, PRESET_NAMES, SLOT_TYPES } from "./rules";
import { type BagLingBao, VQLingBaoMgr } from "./VQLingBaoMgr";

/** A longer press that has not moved asks how it is done. */
const LONG_PRESS_MS = 600;
/**
 * Side of the picture under the finger; half of it is taken off to centre the picture there.
 */
const CARRIED_SIDE = 176;
const SACRIFICE_PANEL = 1320;

/** What the finger has pressed. */
interface Cargo {
  id: number;
  starLvId: number;
  /** 0 from the bag. */
  from: number;
  /** The slot or the bag's cell. */
  place: UIObject;
}

/** The tree with the lineup below it, and the bag. A lingbao is carried to where it is to live. */
export class VQLingBaoView extends FUIBase<UI_VQLingBaoView> {
  static override ui = UI_VQLingBaoView;

  /** The preset that is shown and switched to, from 1. */
  _selectPresetIdx = 1;
  /**
   * A one-key rise has been asked for, and the next battle update is to be summed up for the
   * player.
   */
  _oneKeyLvup = false;
  /** Where a lingbao has been sent that is still to be seen arriving. */
  _playBattleEffPos: number[] = [];
  /** How long the last finger has rested, in ms. */
  _time = 0;
  _mouseDownPos = { x: 0, y: 0 };
  /** The press has become a drag. */
  _isMove = false;
  _operate = false;
  /**
   * The picture being carried. While it is set a drag is on, and onMouseDown turns other presses
   * away.
   */
  _targetView: VQItem | undefined = undefined;
  /** The passive slots have been seen opening. */
  slotOpen = false;

  private slots: LingBaoSlot[] = [];
  /**
   * Slot levels by position as they stood when the last one-key rise was asked for.
   */
  private slotLvs = new Map<number, number>();
  /** What lies under the finger that took hold last: no other carries anything. */
  private cargo: Cargo | undefined;

  get mgr(): VQLingBaoMgr {
    return VQLingBaoMgr.ins;
  }

  /**
   * True while a preset request waits for its answer; drags are refused and the chosen preset is
   * not overwritten during that time.
   */
  private get isSwitching(): boolean {
    return isAsking(this.mgr, LingBaoPresetSaveC2GS);
  }

  get slotType(): number {
    return SLOT_TYPES[this.ui.m_type.selectedIndex];
  }

  refreshSlots(): void {
    const rows = VQLingBaoPosTbl.getAllCfg();
    // Buttons and table rows are paired by index, so the table needs a row for every button, in
    // the order onAwake lists them.
    this.slots.forEach((slot, at) => slot.show(rows[at].id));
    // splice empties the list while reading it, so an arrival is played once and not again at the
    // next refresh.
    const arrived = this._playBattleEffPos.splice(0);
    for (const slot of this.slots) {
      if (slot.cfgId && arrived.includes(slot.pos)) slot.m_t1.play();
    }
    const canRise = this.mgr.checkLevelUp();
    this.ui.m_btn_easyUp.grayed = !canRise;
    this.ui.m_btn_easyUp.m_red.improves = canRise;
    // The bubble needs both a possible rise and a reminder that is still due; onClickEasyUp
    // records it as shown.
    this.ui.m_bubble.visible = canRise && isNeedShowRZQiPao(RZQiPaoTypeEm.AntiqueBao);
  }

  /** Those that can gain a star first, then the rest, then what can be made of fragments. */
  refreshBag(): void {
    const { mgr, slotType: type, ui } = this;
    const owned = mgr.getLingBaoBagByType(type).map(({ cfgId, starLvId }): BagLingBao => ({
      id: cfgId,
      starLvId,
      isChip: false,
      canStar: Number(mgr.canStar(cfgId, starLvId)),
    }));
    // Equal entries keep the order of the bag, since the sort is stable.
    owned.sort((a, b) => b.canStar - a.canStar);
    const entries = [...owned, ...mgr.getLingBaoCanCompose(type)];
    ui.m_list.setData(entries, (entry, cell) => {
      cell.show(entry);
      cell.setClick(() => this.onClickItem(entry));
    });
    ui.m_isEmpty.selectedIndex = Number(entries.length === 0);
    // The hint is meant for a type of which at least one lingbao in the table is not owned yet.
    ui.m_empty.m_hint.visible = VQLingBaoTbl.getAllCfg().some(
      (row) => row.type === type && !mgr.getLingBaoStarLv(row.id),
    );
  }

  showPresetName(): void {
    const { presetGroupArr } = DC.selfVo.lingbaoUserData;
    const { m_preset } = this.ui;
    const group = presetGroupArr.find(({ presetId }) => presetId === this._selectPresetIdx);
    // Presets count from 1 and the pages from 0, so preset 1 takes page 0. With no matching preset
    // the look stays as it was.
    if (group) m_preset.m_look.selectedIndex = group.presetId - 1;
    m_preset.m_list.setData(presetGroupArr, (entry, row) => {
      // A place with lingbaoId 0 is empty and is not counted.
      const count = entry.presetArr.filter(({ lingbaoId }) => lingbaoId > 0).length;
      row.m_title.text = entry.presetName;
      row.m_count.text = `${count}件`;
      row.selected = entry.presetId === this._selectPresetIdx;
      this.wirePreset(row, entry.presetId);
    });
  }

  showPassiveList(): void {
    const isOpen = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.PassiveLingBaoPos);
    this.ui.m_slotOpen.selectedIndex = Number(isOpen);
    // slotOpen is not reset in onEnable, so one instance of the view plays the unlocking at most
    // once.
    if (!isOpen || this.slotOpen) return;
    this.slotOpen = true;
    this.ui.m_passive.m_unlock.play();
  }

  showFormation(): void {
    const { m_formation } = this.ui;
    const { m_mode, m_pos1, m_pos2, m_pos3, m_pos4, m_pos5, m_pos6 } = m_formation;
    m_mode.selectedIndex = 1;
    showLineupPlace(m_pos1, { id: HERO_ID, cfgId: 0 });
    const places = DC.selfVo.deputyData.deputyPosArr;
    // The first place belongs to the hero, so the deputies are shifted by one: deputy 0 goes to
    // m_pos2 and deputy 4 to m_pos6. A place without an entry is passed as undefined.
    [m_pos2, m_pos3, m_pos4, m_pos5, m_pos6].forEach((cell, slot) =>
      showLineupPlace(cell, places.at(slot)?.deputy),
    );
    // Read only after the places are filled, because it follows from whether the last one is
    // visible.
    m_formation.m_isFull.selectedIndex = Number(m_pos6.visible);
  }

  override onAwake(): void {
    const { ui } = this;
    const { m_passive: passive, m_preset } = ui;
    // The order must match the rows of VQLingBaoPosTbl, since refreshSlots gives each button its
    // position by index.
    this.slots = [
      ui.m_btn_pos0,
      ui.m_btn_pos1,
      ui.m_btn_pos2,
      passive.m_btn_pos3,
      passive.m_btn_pos4,
      passive.m_btn_pos5,
      passive.m_btn_pos6,
      passive.m_btn_pos7,
      passive.m_btn_pos8,
    ];
    for (const slot of this.slots) slot.setClick(() => this.onClickSlot(slot));
    ui.on(NodeEvent.DOWN, this, this.onMouseDown);
    ui.on(NodeEvent.CLICK, this, this.onStageClick);
    ui.m_type.onChanged(this, this.refreshBag);
    m_preset.m_btn_left.onClick(this, () => this.stepPreset(-1));
    m_preset.m_btn_right.onClick(this, () => this.stepPreset(1));
    m_preset.m_btn_name.onClick(this, (tap: Pointer) => {
      // Without this the tap would travel on to onStageClick, which shuts an open list on a tap
      // outside it, and so could undo the opening.
      tap.stopPropagation();
      m_preset.m_open.selectedIndex = 1 - m_preset.m_open.selectedIndex;
    });
    ui.m_btn_attr.onClick(this, this.onClickAttr);
    ui.m_btn_easyUp.onClick(this, this.onClickEasyUp);
    ui.m_btn_tujian.onClick(this, () => openScaled(UINameConst.VQLingBaoBagLvView));
    ui.m_btn_rec.onClick(this, () => openScaled(UINameConst.VQLingBaoRecView));
    offerJump(this, ui.m_btn_sacrifice, SACRIFICE_PANEL);
    const dots = VQReddotManager.ins;
    dots.bindReddot(ui.m_tab_active.m_red, VQReddotConst.lingbaoTab1);
    dots.bindReddot(ui.m_tab_passive.m_red, VQReddotConst.lingbaoTab2);
    dots.bindReddot(ui.m_btn_tujian.m_red, VQReddotConst.lingbaoLibrary);
    dots.bindReddot(ui.m_btn_sacrifice.m_red, VQReddotConst.sacrifice);
  }

  override onEnable(): void {
    GSMIns.onRecord(UserDeputyDataGS2C, this, this.showFormation);
    E.ins
      // While it is told, its answer still counts as under way.
      .on(EventName.VQ_LING_BAO_PRESET_UPDATE, this, () =>
        timer.callLater(this, this.onPresetUpdate),
      )
      .on(EventName.VQ_LING_BAO_BATTLE_UPDATE, this, this.onBattleUpdate)
      .on(EventName.VQ_LING_BAO_STAR_UPDATE, this, this.refresh)
      .on(EventName.VQ_ROLE_GRADE_CHANGED, this, this.refreshSlots)
      .on(EventName.CURRENCY_NUM_CHANGED, this, this.refreshSlots)
      .on(EventName.UPDATE_BAG, this, this.refresh);
    // Flags left from an earlier opening would make the first update report a rise or play an
    // arrival that nobody asked for.
    this._oneKeyLvup = this._isMove = false;
    this._playBattleEffPos = [];
    this._time = 0;
    this._selectPresetIdx = DC.selfVo.lingbaoUserData.curPresetId;
    this.ui.m_preset.m_open.selectedIndex = 0;
    this.setOperate(false);
    this.redraw();
  }

  protected override redraw(): void {
    // The user data wins over a local choice here, unlike in onPresetUpdate, which waits for a
    // running request.
    this._selectPresetIdx = DC.selfVo.lingbaoUserData.curPresetId;
    this.showPresetName();
    this.refresh();
    this.showPassiveList();
    this.showFormation();
  }

  override onDisable(): void {
    // Closing in mid-drag must also remove the carried picture, which may hang in the main window
    // and not in this view.
    this.letGo();
  }

  private refresh(): void {
    this.refreshSlots();
    this.refreshBag();
  }

  private wirePreset(row: PresetRow, presetId: number): void {
    row.setClick(() => {
      this.ui.m_preset.m_open.selectedIndex = 0;
      // Choosing the preset already shown closes the list and sends nothing.
      if (presetId !== this._selectPresetIdx) this.choosePreset(presetId);
    });
    row.m_btn_name.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQLingBaoPresetNameView, {
        args: presetId,
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  private stepPreset(step: number): void {
    const last = PRESET_NAMES.length;
    const next = this._selectPresetIdx + step;
    // Steps wrap round at both ends: with a last of 3, going on from 3 gives 4 and so 1, and going
    // back from 1 gives 0 and so 3.
    this.choosePreset(next > last ? 1 : next < 1 ? last : next);
  }

  private choosePreset(presetId: number): void {
    // The choice is shown before the answer comes, so quick steps count on from the preset on
    // screen. onPresetUpdate puts the index right afterwards.
    this._selectPresetIdx = presetId;
    this.showPresetName();
    this.mgr.sendPresetSaveMsg(presetId, () => this.isOpening && this.onPresetUpdate());
  }

  /** Whoever steps on before the answer stays at his last step. */
  private onPresetUpdate(): void {
    // With several requests in a row, an early answer finds a later one still under way and leaves
    // the index alone; otherwise the display would jump back.
    if (!this.isSwitching) this._selectPresetIdx = DC.selfVo.lingbaoUserData.curPresetId;
    this.showPresetName();
  }

  private onBattleUpdate(): void {
    this.refresh();
    // Battle updates also come from placing a lingbao, and those need no summary.
    if (!this._oneKeyLvup) return;
    this._oneKeyLvup = false;
    const costs: ItemPair[] = [];
    let steps = 0;
    for (const slot of this.slots) {
      // A rise from 4 to 6 gives 2 steps and adds the costs of the way between those levels. A
      // position missing from the noted levels counts from 0.
      const [before, now] = [this.slotLvs.get(slot.pos) ?? 0, this.mgr.getSlotLv(slot.pos)];
      const gained = now - before;
      costs.push(...costOfWay(before, now, levelCost));
      // An empty slot rises without the effect, but its steps and costs are still summed.
      if (gained > 0 && slot.cfgId) slot.m_t2.play();
      steps += gained;
    }
    if (steps > 0) FloatEffect.upItems(`位置一共升了${steps}级`);
    tellSpent(costs);
  }

  private onClickItem({ id, starLvId, isChip }: BagLingBao): void {
    // Fragments are composed at once on a tap; an owned lingbao opens its tips.
    if (isChip) this.mgr.sendSynthesizeMsg(id);
    else openTips({ cfgId: id, starLv: starLvId, showBtns: true });
  }

  private onClickSlot({ pos, cfgId, isUsable }: LingBaoSlot): void {
    if (cfgId) return openTips({ cfgId, starLv: this.mgr.getLingBaoStarLv(cfgId), showBtns: true });
    if (!isUsable) return this.tellLocked(pos);
    const type = VQLingBaoPosTbl.getCfg(pos)?.type ?? 0;
    // Types count from 1 and tabs from 0, so an empty slot of type 2 turns the bag to tab 1, where
    // a fitting lingbao can be found.
    this.ui.m_type.selectedIndex = type - 1;
    FloatEffect.upItems(`把${typeName(type)}灵宝拖到这里`);
  }

  private tellLocked(pos: number): void {
    // A set first entry means the slot itself is still locked. Otherwise the passive slots as a
    // whole are what is not open, and the function manager is asked.
    if (this.mgr.getSlotInfo(pos)[0]) FloatEffect.upItems("槽位未解锁");
    else VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.PassiveLingBaoPos, true);
  }

  private onClickAttr(): void {
    const data = VQPropTbl.getPropData(this.mgr.getAllLingBaoProps(), FuncModuleEnum.LingBao);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPropDetail2View, {
      args: [data, DC.selfVo, FuncModuleEnum.LingBao],
      showAni: enumWindowAniType.Scale,
    });
  }

  private onClickEasyUp(): void {
    // A request the manager declines changes nothing here, so no later update is mistaken for its
    // answer.
    if (!this.mgr.sendSlotLvupMsg(0, 1, () => (this._oneKeyLvup = false))) return;
    const { slotArr } = DC.selfVo.lingbaobattleData;
    // Noted before the answer changes the levels, since onBattleUpdate needs the old ones to work
    // out steps and costs.
    this.slotLvs = new Map(slotArr.map(({ pos, lv }) => [pos, lv]));
    this._oneKeyLvup = true;
    const { m_bubble } = this.ui;
    if (!m_bubble.visible) return;
    recordShowRZQiPao(RZQiPaoTypeEm.AntiqueBao);
    m_bubble.visible = false;
  }

  private onStageClick({ stageX, stageY }: Pointer): void {
    const { m_open, m_list } = this.ui.m_preset;
    if (m_open.selectedIndex !== 0 && !isClickUI(stageX, stageY, m_list)) m_open.selectedIndex = 0;
  }

  private onMouseDown(press: Pointer): void {
    if (this._targetView) return; // another finger carries one
    if (this.isSwitching) return; // the slots still show the preset before
    const cargo = this.cargoAt(press);
    if (!cargo) return;
    this.cargo = cargo;
    this._mouseDownPos = { x: press.stageX, y: press.stageY };
    this._isMove = false;
    // Cargo is compared by identity. A second finger that takes hold before the first has lifted
    // replaces this.cargo, and from then on the callbacks of the first do nothing.
    const isHeld = () => cargo === this.cargo && this.isOpening;
    // The list is passed only for a lingbao from the bag, as a placed one does not lie in it.
    liftOut(this, press, {
      list: cargo.from ? undefined : this.ui.m_list,
      place: cargo.place,
      lift: () => isHeld() && this.lift(cargo),
      carry: (finger) => isHeld() && this.onMouseMove(finger),
      drop: (finger) => isHeld() && this.onMouseUp(finger, cargo),
      // Unlike the others this does not ask for isOpening, so the picture is cleared away even
      // when the view is closing.
      putBack: () => cargo === this.cargo && this.letGo(),
    });
    press.follow(this, undefined, (finger, isLost) => {
      if (!isHeld()) return;
      this._time = finger.heldMs;
      // Only a rest that would still pass as a tap brings the hint: 700 ms on the spot does, 500
      // ms does not, nor does a long press that has wandered off. A lost touch stays silent.
      const hasRested = this._time > LONG_PRESS_MS && finger.wouldTap(cargo.place);
      if (hasRested && !isLost) FloatEffect.upItems("拖动它，可以换个位置");
    });
  }

  private cargoAt(press: Pointer): Cargo | undefined {
    // Slots are tried before the bag, and empty ones are passed over.
    const slot = this.slots.find((one) => one.cfgId && one.isUnder(press));
    if (slot)
      return {
        id: slot.cfgId,
        starLvId: this.mgr.getLingBaoStarLv(slot.cfgId),
        from: slot.pos,
        place: slot,
      };
    const cell = this.ui.m_list.cells.find((one) => isClickUI(press.stageX, press.stageY, one));
    const entry = (cell as LingBaoBagItem | undefined)?.entry;
    // Fragments are not a lingbao yet and cannot be carried.
    if (!cell || !entry || entry.isChip) return undefined;
    return { id: entry.id, starLvId: entry.starLvId, from: 0, place: cell };
  }

  private lift(cargo: Cargo): boolean {
    this._isMove = true;
    this._targetView = VQItem.createInstance();
    // The picture takes no touches, as it lies right under the finger.
    this._targetView.set({ side: CARRIED_SIDE, touchable: false });
    showInCell(this._targetView, cargo.id, cargo.starLvId);
    this.setOperate(true, cargo);
    return true;
  }

  private onMouseMove(finger: Pointer): void {
    // The main window is preferred to this view as parent, and the stage point is turned into the
    // coordinates of whichever is used.
    const window = this.mainCtrl?.mainView?.ui ?? this.ui;
    const at = window.globalToLocal(finger.stageX, finger.stageY);
    const half = CARRIED_SIDE / 2;
    // lift only makes the picture; the first move puts it on screen. A finger at 500, 300 places
    // its corner at 412, 212, which centres it.
    if (this._targetView) window.addChild(this._targetView).setXY(at.x - half, at.y - half);
  }

  private onMouseUp(finger: Pointer, cargo: Cargo): void {
    // The drag is ended first, so the picture and the rings are gone whatever the drop leads to.
    // The cargo is still at hand as an argument.
    this.letGo();
    const { slots, ui } = this;
    const target = slots.find((slot) => slot.isUnder(finger));
    // A slot under the finger comes first. Otherwise a placed lingbao let go below the top edge of
    // the sheet returns to the bag, and one from the bag stays where it was.
    if (target) this.drop(cargo, target);
    else if (cargo.from && ui.m_sheet.globalToLocal(finger.stageX, finger.stageY).y > 0)
      this.send(cargo.id, 0);
  }

  private drop(cargo: Cargo, { pos }: LingBaoSlot): void {
    // Put back on its own slot, it needs no request.
    if (pos === cargo.from) return;
    const type = VQLingBaoTbl.getCfg(cargo.id)?.type ?? 0;
    if (VQLingBaoPosTbl.getCfg(pos)?.type !== type)
      return FloatEffect.upItems(`${typeName(type)}灵宝住不惯这里`);
    const isUnlocked = !this.mgr.getSlotInfo(pos)[0];
    // A slot free of its own lock may still belong to a group that is not open; that is told to
    // the player and nothing is sent.
    if (isUnlocked && !this.mgr.isLingBaoPosOpen(pos)) return this.tellLocked(pos);
    // Both ends are noted because the two may change places. refreshSlots plays the effect only
    // where a lingbao then sits, so an emptied slot stays still.
    if (isUnlocked) this._playBattleEffPos = [pos, cargo.from];
    this.send(cargo.id, pos);
  }

  private send(id: number, pos: number): void {
    this.mgr.sendLingBaoBattleMsg(this._selectPresetIdx, id, pos);
  }

  /** While a lingbao is carried, its slots are ringed, and the bag takes back a placed one. */
  private setOperate(isOn: boolean, cargo?: Cargo): void {
    this._operate = isOn;
    // Only a placed lingbao can be given back, so one from the bag, with from 0, leaves this off.
    this.ui.m_operate.selectedIndex = Number(isOn && Boolean(cargo?.from));
    const type = cargo && VQLingBaoTbl.getCfg(cargo.id)?.type;
    for (const slot of this.slots) {
      // Slots of the cargo's type are ringed if usable. Without a cargo isOn is false, which hides
      // the rings.
      const isMeant = VQLingBaoPosTbl.getCfg(slot.pos)?.type === type;
      slot.m_target.visible = isOn && isMeant && slot.isUsable;
    }
  }

  private letGo(): void {
    // May be called with nothing carried, as on closing or after a drop; the picture is then
    // simply absent.
    this._targetView?.dispose();
    this._targetView = undefined;
    this._isMove = false;
    this.setOperate(false);
  }
}

function openScaled(view: UIInfo): void {
  FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
}
