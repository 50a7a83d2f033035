/*
 * Shows one weapon with its stars, attributes, suit and cost, and sends the request to compose it
 * or raise its star. `_showData` holds the bag entries, `_canRollIndexArr` the places of the owned
 * ones, and `_id` the weapon that nearly every method reads. `onEnable` sets these before the
 * first `refresh`, and `roll` changes them when an arrow is tapped. The server's answer comes back
 * through `onStarUpMsg`, which redraws, compares the suit's effects with those kept from the last
 * redraw, and opens the success popup.
 */
import { AntiqueAction } from "../../../message/enums";
import type { VQ_AntiquesMSG } from "../../../message/vq/VQAntiqueMsg";
import type { StarStep } from "../../../res/ui/VQMagicWeapon/parts";
import { UI_VQMagicWeaponStarupView, type WeaponCost } from "../../../res/ui/VQMagicWeapon/starUp";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { openFragmentExchange } from "../VQAntique/fragments";
import { fragmentsOf } from "../VQAntique/rules";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { composeCost, starCost } from "./rules/slots";
import { MagicWeaponSuitAttrRenderCB } from "./suitEffects";
import type { BagEntry } from "./VQMagicWeaponBagView";
import { addAttrs, VQMagicWeaponMgr } from "./VQMagicWeaponMgr";
import {
  exactValueText,
  refreshLBBigIcon,
  showStarStep,
  showSuitHeading,
  showSuitMember,
  skillText,
  starOf,
  type StarStepData,
  starSteps,
} from "./weaponLook";
import { showWeaponStars } from "./weaponStars";

/** A change is told by the number of worn pieces that wakes the effect: the first needs two. */
const FIRST_EFFECT = 2;

/** One weapon of the bag with its stars. The arrows lead to the others that are owned. */
export class VQMagicWeaponStarupView extends FUIBase<UI_VQMagicWeaponStarupView> {
  static override ui = UI_VQMagicWeaponStarupView;
  override blockOther = true;

  private _showData: readonly BagEntry[] = [];
  private _id = 0;
  /** The places in `_showData` that can be rolled to, and which of them is shown. */
  private _canRollIndexArr: number[] = [];
  private _index = 0;
  /** By effect of the weapon's suit: its level, 0 while it sleeps. */
  private _curSuitChangeData: number[] = [];
  private _currencyBar: VQCurrencyBar | undefined;
  /** The star whose effect is read, and the weapon and star for which it was chosen. */
  private step = 0;
  private subject = "";

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { m_rollPart: roll } = this.ui;
    const { m_part1: part } = roll;
    const { _id: id } = this;
    const mgr = VQMagicWeaponMgr.ins;
    const weapons = DC.selfVo.vq_antique;
    const star = starOf(id);
    refreshLBBigIcon(roll.m_bigIcon, id);
    showWeaponStars(roll.m_bigIcon.m_star, id, star);

    const steps = starSteps(id);
    const { m_list } = part.m_starLvAndDesc;
    m_list.setData(steps, (step, cell) => this.showStep(step, cell, steps.length));
    // The key holds weapon and star together. A redraw for another reason keeps the step the
    // player was reading, while a new star or another weapon goes back to the star reached.
    const subject = `${id} ${star}`;
    if (this.subject !== subject) this.step = star;
    this.subject = subject;
    m_list.leadTo(star, subject);
    // Has to follow `setData`, because `showStep` marks cells by their state and this puts the
    // mark on the step that is read.
    this.chooseStep(this.step);

    const { base, special } = mgr.propsOf(id, mgr.slotLevelOf(id));
    part.m_c1.selectedIndex = Number(special.length > 0);
    for (const [list, props] of [
      [part.m_list_baseAttr, base],
      [part.m_list_spAttr, special],
    ] as const)
      list.setData(addAttrs([], props), (attr, cell) => {
        cell.m_lab_attrN.text = `${attr.name}:`;
        cell.m_lab_attrV.text = exactValueText(attr);
        cell.m_lab_next.text = "";
      });

    // A weapon without a suit gives undefined; the lists below are then emptied rather than left
    // with the rows of the weapon shown before.
    const suit = mgr.getOneAntiqueSuitDatasByAntiqueId(weapons, id, true);
    const effects = suit?.effects ?? [];
    part.m_suit.selectedIndex = Number(suit !== undefined);
    showSuitHeading(suit, part.m_suit_iconNameCount);
    part.m_list_suitNames.m_list.setData(suit?.suitAntiqueIdAndStateDatas ?? [], showSuitMember);
    part.m_list_suitAttr.itemRenderer = (at, cell) =>
      MagicWeaponSuitAttrRenderCB(effects, at, cell);
    part.m_list_suitAttr.numItems = effects.length;
    // Kept for `onStarUpMsg`, which needs the levels from before the change. Each `refresh`
    // overwrites them.
    this._curSuitChangeData = effects.map(({ state, skillLv }) => (state ? skillLv : 0));

    roll.m_c3.selectedIndex = Number(!weapons.antiques[id]);
    roll.m_used.selectedIndex = Number(VQMagicWeaponMgr.checkFormationState(id));
    // With a single owned weapon there is nowhere to roll to, so both arrows go.
    this.ui.m_btn_left.visible = this.ui.m_btn_right.visible = this._canRollIndexArr.length > 1;
    this.refreshCost();
  }

  refreshCost(): void {
    const { m_btn_change, m_rollPart: roll } = this.ui;
    const { _id: id } = this;
    const mgr = VQMagicWeaponMgr.ins;
    // No cost at all is the sign for the highest star: it turns the page, empties the list and
    // hides the exchange button.
    const cost = mgr.getUpCost(id);
    roll.m_isMax.selectedIndex = Number(cost === undefined);
    roll.m_list_cost.setData(cost ?? [], showCost);
    // The mark follows what the button would do: raise the star of an owned weapon, or compose one
    // that is not owned.
    roll.m_btn_starUp.m_red.improves = DC.selfVo.vq_antique.antiques[id]
      ? mgr.canStarUp(id)
      : mgr.canCompose(id);
    m_btn_change.visible = cost !== undefined && Boolean(fragmentsOf(id)?.general);
  }

  roll(offset: number): void {
    const places = this._canRollIndexArr;
    if (places.length === 0) return;
    const at = this._index + offset;
    // Wraps round at both ends. With three places, a step on from 2 gives 3 and so 0, and a step
    // back from 0 gives -1 and so 2.
    this._index = at < 0 ? places.length - 1 : at >= places.length ? 0 : at;
    // The id changes at once, but the picture only when the animation reaches its "next" hook.
    // Until then the buttons already act on the new weapon.
    this._id = this._showData[places[this._index]].id;
    const { m_leftRoll, m_rightRoll } = this.ui.m_rollPart;
    if (offset === 0) return this.refresh();
    const roll = offset < 0 ? m_leftRoll : m_rightRoll;
    roll.setHook("next", () => this.refresh());
    roll.play();
  }

  override onAwake(): void {
    const { ui } = this;
    this._currencyBar = new VQCurrencyBar(ui.m_top);
    this._currencyBar.onAwake();
    ui.m_btn_left.onClick(this, () => this.roll(-1));
    ui.m_btn_right.onClick(this, () => this.roll(1));
    ui.m_bottom.onClick(this, this.onClosePanel);
    ui.m_rollPart.m_btn_starUp.onClick(this, this.onStarUp);
    ui.m_btn_change.onClick(this, () => openFragmentExchange(this._id));
  }

  override onEnable([position, entries]: [position: number, entries: readonly BagEntry[]]): void {
    // A change of stock touches only the cost and the marks, so the lists are left alone. A change
    // of formation closes the panel.
    E.ins
      .on(EventName.VQ_MAGIC_WEAPON_STARUP, this, this.onStarUpMsg)
      .on(EventName.STOCK_CHANGED, this, this.refreshCost)
      .on(EventName.VQ_MAGIC_WEAPON_FORMATION, this, () => this.close());
    this._currencyBar?.onEnable();
    this._showData = entries;
    this._id = entries[position]?.id ?? 0;
    // Clears the key of the last opening, so that the first `refresh` chooses the star reached
    // even for the same weapon.
    this.subject = "";
    // Before `refresh`, which reads the places to show or hide the arrows.
    this.findPlaces(position);
    this.refresh();
  }

  override onDisable(): void {
    this._currencyBar?.onDisable();
  }

  override onDestroy(): void {
    this._currencyBar?.onDestroy();
  }

  /** One that is not owned yet stands at its own place. */
  private findPlaces(position: number): void {
    const { antiques } = DC.selfVo.vq_antique;
    // These are places in `_showData`, not ids. If the entries at 0, 2 and 5 are owned, the list
    // is [0, 2, 5], and position 5 makes `_index` 2.
    this._canRollIndexArr = this._showData.flatMap(({ id }, at) => (antiques[id] ? at : []));
    const place = this._canRollIndexArr.indexOf(position);
    this._index = place < 0 ? position : place;
  }

  private showStep(step: StarStepData, cell: StarStep, count: number): void {
    const [star, state] = step;
    showStarStep(step, cell);
    // Steps are counted from star 0, so a list of six ends with star 5.
    cell.m_isLast.selectedIndex = Number(star === count - 1);
    cell.m_isSelect.selectedIndex = Number(state === 1);
    cell.setClick(() => this.chooseStep(star));
  }

  /**
   * Moves the mark and the text without filling the list again. The place of a cell is its star,
   * which is why `at` can be compared with `star`.
   */
  private chooseStep(star: number): void {
    const { m_list, m_skillDesc } = this.ui.m_rollPart.m_part1.m_starLvAndDesc;
    this.step = star;
    m_list.cells.forEach((cell, at) => (cell.m_isSelect.selectedIndex = Number(at === star)));
    m_skillDesc.text = `${star}星  ${skillText(this._id, star)}`;
  }

  private onStarUp(): void {
    const { _id: id } = this;
    const mgr = VQMagicWeaponMgr.ins;
    // An owned weapon has an entry in `antiques`; without one the request is to compose it, with 1
    // as the last argument. Otherwise the star wanted is sent, so a weapon at star 2 asks for 3.
    // Nothing is sent while the stock does not cover the cost.
    if (!DC.selfVo.vq_antique.antiques[id]) {
      if (DC.chkItemCostEnough(composeCost(id)))
        mgr.sendMagicWeaponStarUp(AntiqueAction.Compose, id, 1);
    } else if (DC.chkItemCostEnough(starCost(id, starOf(id)))) {
      mgr.sendMagicWeaponStarUp(AntiqueAction.Star, id, starOf(id) + 1);
    }
  }

  private onStarUpMsg({ id, type }: VQ_AntiquesMSG): void {
    // Copied before `refresh` below replaces the levels; afterwards there would be nothing to
    // compare with.
    const before = [...this._curSuitChangeData];
    // The composed weapon now counts as owned, so the places have to be found again. The weapon on
    // show is looked up by its id.
    if (type === AntiqueAction.Compose)
      this.findPlaces(this._showData.findIndex((entry) => entry.id === this._id));
    this.refresh();
    // A weapon that has just been put together has a popup of its own.
    if (type === AntiqueAction.Compose) return;
    const changes: number[] = [];
    // After a step to another weapon they would be those of two suits.
    if (id === this._id)
      this._curSuitChangeData.forEach((level, at) => {
        // Levels of [1, 0] that become [2, 1] give 2 at place 2 and 1 at place 3. An effect that
        // still sleeps is written as 0, and the popup leaves it out.
        if (!before[at] || level > before[at]) changes[at + FIRST_EFFECT] = level;
      });
    // Opens for the weapon named in the message. If that is not the one on show, `changes` is
    // empty and the popup tells of no suit.
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponStarupSuccessView, {
      args: [id, changes],
    });
  }
}

function showCost([key, count]: ItemPair, cell: WeaponCost): void {
  const { m_item, m_have, m_cost } = cell;
  const have = DC.getItemCostNum(key);
  m_item.setData(key);
  m_have.text = StringUtils.convertNum(have);
  m_cost.text = `/${StringUtils.convertNum(count)}`;
  // Having exactly the amount is enough.
  cell.m_c1.selectedIndex = Number(have >= count);
}
