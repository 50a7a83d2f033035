/*
 * Shows the weapon worn in one slot and lets the player raise the slot's level or go to the
 * chooser. `onEnable` stores index and type, and `refresh` reads everything else anew from the
 * player's data, closing the tip if the slot has no weapon. A tap on the level button sends one
 * request and blocks the next until `release`, which comes with the answer, the event or a
 * timeout. `onLvUp` then redraws and lets the attribute rows flash in turn.
 */
import { timer } from "../../../../engine";
import { AntiqueType } from "../../../message/enums";
import { UI_VQMagicWeaponTip } from "../../../res/ui/VQMagicWeapon/screens";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAntiqueLvTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { slotsOf } from "./rules/slots";
import { MagicWeaponSuitAttrRenderCB } from "./suitEffects";
import { addAttrs, VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import {
  openChooser,
  showAttr,
  showSuitHeading,
  showSuitMember,
  skillText,
  starOf,
} from "./weaponLook";

const LIGHT_APART_MS = 200;
/** A request that has gone unanswered for so long does not keep the button. */
const WAIT_MS = 3000;

/** A worn weapon: its slot's level, its suit, and what would replace it. */
export class VQMagicWeaponTip extends FUIBase<UI_VQMagicWeaponTip> {
  static override ui = UI_VQMagicWeaponTip;

  protected override readonly follows = [EventName.VQ_ROLE_GRADE_CHANGED];

  private _selectIndex = 0;
  private _selectType = AntiqueType.Main;
  private _waitMsg = false;
  private _curEffIndex = 0;

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui, _selectIndex: index, _selectType: type } = this;
    const mgr = VQMagicWeaponMgr.ins;
    const weapons = DC.selfVo.vq_antique;
    const slot = slotsOf(weapons, type)[index];
    const id = slot?.antiqueId;
    // The slot may have been emptied since the tip was opened, and the rest needs a weapon.
    if (!id) return this.close();
    const row = VQAntiqueLvTbl.getCfg(slot.level);
    // Only tells whether a higher level exists. The price and the grade limit come from the row of
    // the present level.
    const next = VQAntiqueLvTbl.getCfg(slot.level + 1);
    ui.m_item.setData(id);
    ui.m_item.starCount = 0;
    ui.m_name.text = VQMagicWeaponMgr.getCfg(id)?.name ?? "";
    ui.m_level.text = `位置${slot.level}级  ${starOf(id)}星`;
    ui.m_skillDesc.text = skillText(id);

    // The slot's share and the weapon's special attributes must be taken at the same level. At
    // slot level 10, offset 0 adds up both for 10 and offset 1 both for 11.
    const attrsAt = (offset: number) =>
      addAttrs(
        mgr.getOnePutonMagicWeaponBaseProp(type, index, offset),
        mgr.propsOf(id, slot.level + offset).special,
      );
    // Looked up by `uid`, as the next level may hold more attributes than this one. At the highest
    // level the list is filled with offset 0, so each row is compared with itself.
    const now = new Map(attrsAt(0).map(({ uid, value }) => [uid, value]));
    // Some levels bring an attribute that the weapon lacked.
    ui.m_list_baseAttr.setData(attrsAt(next ? 1 : 0), (attr, cell) =>
      showAttr({ ...attr, value: now.get(attr.uid) ?? 0 }, cell, attr),
    );

    const suit = mgr.getOneAntiqueSuitDatasByAntiqueId(weapons, id, true);
    showSuitHeading(suit, ui.m_suit);
    ui.m_list_suitNames.m_list.setData(suit?.suitAntiqueIdAndStateDatas ?? [], showSuitMember);
    const effects = suit?.effects ?? [];
    ui.m_list_suitAttr.itemRenderer = (at, cell) => MagicWeaponSuitAttrRenderCB(effects, at, cell);
    ui.m_list_suitAttr.numItems = effects.length;

    // A limit equal to the player's grade does not hold back: with a limit of 30, grade 29 has to
    // wait and grade 30 may go on.
    const isHeldBack = row !== undefined && row.grade_limit > DC.selfVo.shipGrade;
    // The highest level is tested first, so no grade is named where there is nothing left to
    // reach.
    ui.m_limit.text = !next
      ? "已是最高等级"
      : isHeldBack
        ? `${row.grade_limit}级后可再升`
        : "升级消耗";
    ui.m_cost.visible = next !== undefined && !isHeldBack;
    ui.m_cost.show(next ? row?.cost : null);
    this.refreshRed();
  }

  playPlayAttrEff(): void {
    const { m_list_baseAttr } = this.ui;
    // The index is raised with each call, so the call after the last row stops the timer chain.
    if (this._curEffIndex >= m_list_baseAttr.numItems) return;
    m_list_baseAttr.cellAt(this._curEffIndex++)?.m_t0.play();
    timer.once(LIGHT_APART_MS, this, this.playPlayAttrEff);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_replace.onClick(this, this.onReplaceClickCB);
    ui.m_btn_lvUp.onClick(this, this.onLvUpClickCB);
  }

  override onEnable([index, type]: [index: number, type: AntiqueType]): void {
    this._selectIndex = index;
    this._selectType = type;
    this._waitMsg = false;
    // The stock decides only what the buttons show, while a new level changes the whole tip.
    E.ins
      .on(EventName.VQ_MAGIC_WEAPON_LVUP, this, this.onLvUp)
      .on(EventName.STOCK_CHANGED, this, this.refreshRed);
    this.refresh();
  }

  private refreshRed(): void {
    const { ui, _selectIndex: index, _selectType: type } = this;
    const mgr = VQMagicWeaponMgr.ins;
    const canLvUp = mgr.canLvUp(type, index);
    // Graying does not replace the check in `onLvUpClickCB`, which tells the player why a tap does
    // nothing.
    ui.m_btn_lvUp.grayed = !canLvUp;
    ui.m_btn_lvUp.m_red.improves = canLvUp;
    ui.m_btn_replace.m_red.improves = mgr.checkOnePosCanReplace(type, index) !== false;
  }

  private onReplaceClickCB(): void {
    openChooser(this._selectType, this._selectIndex);
    this.close();
  }

  private onLvUpClickCB(): void {
    const { _selectIndex: index, _selectType: type } = this;
    const mgr = VQMagicWeaponMgr.ins;
    if (!mgr.canLvUp(type, index)) return FloatEffect.upItems("不满足升级条件");
    if (this._waitMsg) return;
    // Set before sending, so a second tap cannot ask for the same level twice. The timer frees the
    // button if no answer comes.
    this._waitMsg = true;
    timer.once(WAIT_MS, this, this.release);
    const { level } = slotsOf(DC.selfVo.vq_antique, type)[index];
    // Sends the level wanted, not the step: a slot at 10 asks for 11.
    mgr.sendMagicWeaponLevelUp(type, index, level + 1, () => this.release());
  }

  private release(): void {
    this._waitMsg = false;
    // A timer left over from an answered request would otherwise free the button too early during
    // the next one.
    timer.clear(this, this.release);
  }

  private onLvUp(): void {
    this.release();
    this.refresh();
    // Flashes from an earlier level-up may still be running; two chains would share `_curEffIndex`
    // and skip rows for each other.
    timer.clear(this, this.playPlayAttrEff);
    this._curEffIndex = 0;
    this.playPlayAttrEff();
  }
}
