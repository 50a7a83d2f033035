/*
 * Shows what a weapon's new star has brought, first as plain data and then as a chain of
 * animations. `onEnable` stores the weapon and its star, `refresh` fills the lists and notes which
 * special attributes are new or higher, and `playPlay` starts the chain. The star lights up, its
 * step plays, the noted rows fly in one by one, and at last the growth rows flash in turn. The two
 * row counters are shared along this chain, so they must be set before it starts.
 */
import { timer, tweenSeconds } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import {
  type GrownAttr,
  UI_VQMagicWeaponStarupSuccessView,
} from "../../../res/ui/VQMagicWeapon/starUp";
import { FUIBase } from "../../manager/FGUI";
import { tellBesides } from "../item/tellBesides";
import { insightOf } from "./rules/slots";
import { addAttrs, VQMagicWeaponMgr, type WeaponAttr } from "./VQMagicWeaponMgr";
import {
  exactValueText,
  refreshLBBigIcon,
  showStarStep,
  skillText,
  starOf,
  starSteps,
  valueText,
} from "./weaponLook";
import { showWeaponStars } from "./weaponStars";

/**
 * The scale is that of a row at the start of its flight; it shrinks to 1 on the way.
 */
const FLIGHT = { seconds: 0.3, scale: 6 };
const LIGHT_APART_MS = 200;

/** A weapon's new star, and what it has brought. */
export class VQMagicWeaponStarupSuccessView extends FUIBase<UI_VQMagicWeaponStarupSuccessView> {
  static override ui = UI_VQMagicWeaponStarupSuccessView;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  private _antiqueId = 0;
  /** The star that has been reached. */
  private _curStar = 0;
  /** Rows that fly in, one after the other. */
  private _newAttrIndex: number[] = [];
  private _curEffIndex = 0;

  refresh(changes: readonly number[]): void {
    const { ui, _antiqueId: id, _curStar: star } = this;
    const mgr = VQMagicWeaponMgr.ins;
    const level = mgr.slotLevelOf(id);
    // Both sides use the same slot level, so the difference comes from the star alone. Star 3
    // compares stars 2 and 3, while star 0 is held at 0 on both sides.
    const [before, now] = [star - 1, star].map((at) => mgr.propsOf(id, level, Math.max(0, at)));
    refreshLBBigIcon(ui.m_bigIcon, id);
    // The stars start at the old count; the `playPlay` hook draws the new one when the animation
    // gets there.
    showWeaponStars(ui.m_bigIcon.m_star, id, Math.max(0, star - 1));
    ui.m_type.selectedIndex = (VQMagicWeaponMgr.getCfg(id)?.type ?? 1) - 1;

    ui.m_starLvAndDesc.m_list.setData(starSteps(id), showStarStep);
    ui.m_starLvAndDesc.m_list.scrollToView(star);
    ui.m_starLvAndDesc.m_skillDesc.text = skillText(id, star);

    const special = addAttrs([], now.special);
    const old = new Map(before.special);
    // The places are kept, not the attributes, because the flight finds its rows with `cellAt`. An
    // attribute that was missing before counts as 0, so with old values of 5 and none, new values
    // of 5 and 3 give only place 1.
    this._newAttrIndex = special.flatMap(({ uid, value }, at) =>
      value > (old.get(uid) ?? 0) ? at : [],
    );
    ui.m_list_baseAttr.setData(special, (attr, cell, at) => {
      cell.m_lab_attrN.text = `${attr.name}:`;
      cell.m_lab_attrV.text = exactValueText(attr);
      cell.m_lab_next.text = "";
      // A hidden row would take no room, and the paper would jump when it comes.
      cell.alpha = this._newAttrIndex.includes(at) ? 0 : 1;
    });

    const grown = [addAttrs([], before.base), addAttrs([], now.base)] as const;
    ui.m_list_specialAttr.itemRenderer = (at, cell) => showGrowth(grown, at, cell);
    // The longer side sets the count, so an attribute that stands on one side only still gets its
    // row.
    ui.m_list_specialAttr.numItems = Math.max(grown[0].length, grown[1].length);
    // The place in `changes` is the number of worn pieces. The array may have holes, which
    // `flatMap` skips, and a level of 0 is dropped here. With level 1 at place 2 and level 2 at
    // place 4, the text names 2 and 4.
    const woken = changes.flatMap((level, pieces) => (level > 0 ? pieces : []));
    ui.m_suitUp.visible = woken.length > 0;
    ui.m_suitUp.text = `套装${woken.join("、")}件效果提升`;
  }

  playPlay(): void {
    const { m_t0, m_bigIcon, m_starLvAndDesc } = this.ui;
    m_t0.setHook("playPlay", () =>
      showWeaponStars(m_bigIcon.m_star, this._antiqueId, this._curStar, true),
    );
    // The rows wait for the step's own animation. Without a cell for that star they start at once,
    // so the chain is not cut short.
    m_t0.setHook("seeSee", () => {
      const step = m_starLvAndDesc.m_list.cellAt(this._curStar);
      if (step) step.m_t0.play(() => this.flyFlyFly());
      else this.flyFlyFly();
    });
    m_t0.play();
  }

  /** One new row after the other comes down from above the list. */
  flyFlyFly(): void {
    // Taking the place out of the list is what moves the chain on. When none is left, the growth
    // rows get their turn.
    const at = this._newAttrIndex.shift();
    if (at === undefined) return this.playPlayAttrEff();
    const list = this.ui.m_list_baseAttr;
    const row = list.cellAt(at);
    if (!row) return;
    const { scale } = FLIGHT;
    // Puts the enlarged row in the middle above the list, reckoned from its top left corner. A row
    // 200 wide at x 50 in a list 500 wide gets (500 - 1200) / 2 - 50 = -400. With height 20 and y
    // 40 the offset is -160, so its lower edge lies on the list's upper edge.
    row.set({
      offsetX: (list.width - scale * row.width) / 2 - row.x,
      offsetY: -scale * row.height - row.y,
      scale,
      alpha: 1,
    });
    const end = { offsetX: 0, offsetY: 0, scaleX: 1, scaleY: 1 };
    tweenSeconds.to(row, end, FLIGHT.seconds, { owner: this, onComplete: () => this.flyFlyFly() });
  }

  playPlayAttrEff(): void {
    const { m_list_specialAttr } = this.ui;
    // The call after the last row ends the chain here.
    if (this._curEffIndex >= m_list_specialAttr.numItems) return;
    m_list_specialAttr.cellAt(this._curEffIndex++)?.m_t0.play();
    timer.once(LIGHT_APART_MS, this, this.playPlayAttrEff);
  }

  /** `changes`: the new level of a suit's effect, by the worn pieces that wake it. */
  override onEnable([id, changes]: [id: number, changes: readonly number[]]): void {
    // `refresh` and the hooks of `playPlay` read these fields, so they are filled first.
    this._antiqueId = id;
    this._curStar = starOf(id);
    this._curEffIndex = 0;
    this.refresh(changes);
    this.playPlay();
    tellBesides([insightOf(id, this._curStar)]);
  }
}

function showGrowth(
  [before, now]: readonly [readonly WeaponAttr[], readonly WeaponAttr[]],
  index: number,
  cell: GrownAttr,
): void {
  const current = before.at(index);
  const next = now.at(index);
  // Without a next value the current one stands in for it. Both texts are then equal, and the last
  // line hides the step up. A brand new attribute goes the other way and starts from "0".
  const later = next ?? current;
  cell.m_name.text = (current ?? next)?.name ?? "";
  cell.m_value.text = current ? valueText(current) : "0";
  cell.m_nextVal.text = later ? valueText(later) : "";
  cell.m_isMax.selectedIndex = Number(!next);
  cell.m_isShowBg.selectedIndex = 1;
  cell.m_isShowNext.selectedIndex = Number(cell.m_nextVal.text !== cell.m_value.text);
}
