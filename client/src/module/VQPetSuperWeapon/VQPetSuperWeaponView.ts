/*
 * Shows a pet's super weapon at its present level beside the next one and sends the request to
 * raise it. Each redraw looks the pet up again by id, works out the props, skills and cost into
 * fields, and then sets the list lengths whose renderers read those fields by index. The raise
 * button gathers the materials first and sends the request from the callback. When the level-up
 * event comes, the pet's figure and an effect celebrate it.
 */
import { raw, type Skeleton } from "../../../../engine";
import { DeputySuperWeaponMsg } from "../../../message/game/UserDeputyData";
import type { PetCostCell } from "../../../res/ui/VQPetCost";
import {
  UI_VQPetSuperWeaponView,
  type WeaponProp,
  type WeaponSkill,
} from "../../../res/ui/VQPetSuperWeapon";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import {
  type AttrPair,
  type ItemPair,
  VQPetSuperWeaponLevelTbl,
  VQPetTbl,
  VQPropTbl,
  VQSuperWeaponTbl,
} from "../../tbl";
import { showSK, UIColor } from "../../utils/VQViewUtils";
import { iconUrl } from "../item/rewardLook";
import { PET_CHANGES } from "../VQPet/petChanges";
import { frolic, showLargePet } from "../VQPet/petFigure";
import { PetMgr } from "../VQPet/PetMgr";
import { canForge, gatherCost, showCost } from "../VQPetExchange/petCosts";

const RISE_EFFECT = "dynamic/uieffect/fate/tx_ChongWuShengJi";
const EFFECT_SCALE = 2.4;

/** A pet's super weapon: what it gives, and what its next level costs. */
export class VQPetSuperWeaponView extends FUIBase<UI_VQPetSuperWeaponView> {
  static override ui = UI_VQPetSuperWeaponView;
  override blockOther = true;
  declare data: { petId: number };
  protected override readonly follows = PET_CHANGES;

  private props: [now: AttrPair[], next: AttrPair[]] = [[], []];
  private skills: number[] = [];
  private cost: ItemPair[] = [];
  private figure: Skeleton | undefined;

  /** The row of the weapon's level, or of one so many above. */
  private levelRow(above = 0): VQPetSuperWeaponLevelTbl | undefined {
    const pet = DC.getDeputyById(this.data.petId);
    const weapon = VQPetTbl.getCfg(pet?.cfgId ?? 0)?.superWeapon;
    // Undefined when the pet is gone, when it has no weapon, or when the table has no row for that
    // level. Callers take a missing current row as not yet forged and a missing next row as the
    // top level.
    return pet && weapon ? VQPetSuperWeaponLevelTbl.getCfg(weapon, pet.swLv + above) : undefined;
  }

  protected override redraw(): void {
    const { ui } = this;
    const pet = DC.getDeputyById(this.data.petId);
    const weapon = VQSuperWeaponTbl.getCfg(VQPetTbl.getCfg(pet?.cfgId ?? 0)?.superWeapon ?? 0);
    // A pet that no longer exists or has no weapon leaves nothing to show, so the panel closes.
    if (!pet || !weapon) return this.close();
    const [now, next] = [this.levelRow(), this.levelRow(1)];
    // Before forging there is no current row, so the first list is empty and the second comes from
    // the props of the next row itself.
    this.props = [now?.getProp() ?? [], now?.getNextProp() ?? next?.getProp() ?? []];
    this.skills = [weapon.exSkill1, weapon.exSkill2];
    this.cost = next?.getCost() ?? [];

    ui.m_name.title = `${weapon.name}  ${now ? `${now.level}级` : "未打造"}`;
    ui.m_stars.value = pet.swLv;
    ui.m_icon.icon = iconUrl(weapon.icon);
    // The longer list sets the count: with no props now and three at the next level, three rows
    // still appear.
    ui.m_list_prop.numItems = Math.max(...this.props.map((list) => list.length));
    ui.m_list_skill.numItems = this.skills.length;
    ui.m_list_cost.numItems = this.cost.length;
    ui.m_isTop.selectedIndex = next ? 0 : 1;
    ui.m_btn_up.title = next?.btn ?? "";
    ui.m_btn_up.m_red.improves = canForge(pet);
  }

  onPropRender(index: number, item: WeaponProp): void {
    // The two lists are paired by position, not by key, so both must name their props in the same
    // order.
    const [now, next] = this.props.map((list) => list.at(index));
    const key = (now ?? next)?.[0] ?? "";
    const value = now?.[1] ?? 0;
    // A prop without a next value repeats its present one and so shows no rise: 100 against 120
    // selects page 1, 100 against nothing selects page 2.
    const nextValue = next?.[1] ?? value;
    const text = VQPropTbl.convertPropValueToText(key, value);
    // Read before the text is replaced. An empty cell is being filled for the first time and does
    // not animate; a changed value does.
    if (item.m_value.text && item.m_value.text !== text) item.m_t0.play();
    item.title = VQPropTbl.getCfg(key)?.name ?? "";
    item.m_value.text = text;
    item.m_next.text = VQPropTbl.convertPropValueToText(key, nextValue);
    item.m_c1.selectedIndex = nextValue > value ? 1 : 2;
  }

  onSkillRender(index: number, item: WeaponSkill): void {
    // The skill's place gives the level that unlocks it: at weapon level 1 the first is active and
    // the second locked, and level 2 opens both.
    const lv = index + 1;
    const isActive = (this.levelRow()?.level ?? 0) >= lv;
    const desc = PetMgr.parseSkillDesc(this.skills[index], 0, true, isActive ? "" : UIColor.GRAY);
    // The unlocking animation needs the page from the previous draw, so this must stay ahead of
    // the assignment below.
    if (isActive && item.m_c1.selectedPage === "locked") item.m_t0.play();
    item.m_c1.selectedPage = isActive ? "active" : "locked";
    item.m_title.setVars({ lv, desc: raw(desc) });
    item.m_title.color = isActive ? UIColor.GREEN : UIColor.GRAY;
  }

  onCostRender(index: number, item: PetCostCell): void {
    showCost(item, this.cost[index], this.data.petId);
  }

  onBtnClick(): void {
    const { petId: depId } = this.data;
    // Held on to for the callback, so the level asked for is the one whose cost was gathered, even
    // if the pet's record changes in between.
    const next = this.levelRow(1);
    if (!next) return;
    gatherCost(this, next.getCost(), depId, (costIdArr) => {
      const request = DeputySuperWeaponMsg.with({ depId, swLv: next.level, costIdArr });
      // A double tap that forges it does not pay for its next level.
      askRecord(this, request, { answer: DeputySuperWeaponMsg, rests: next.level === 1 });
    });
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_prop.itemRenderer = (index, item) => this.onPropRender(index, item);
    ui.m_list_skill.itemRenderer = (index, item) => this.onSkillRender(index, item);
    ui.m_list_cost.itemRenderer = (index, item) => this.onCostRender(index, item);
    ui.m_btn_up.onClick(this, this.onBtnClick);
    ui.m_back.onClick(this, this.onClosePanel);
  }

  override onEnable(petId: number): void {
    // Must be set before the redraw, since levelRow and the cost cells find the pet through it.
    this.data = { petId };
    E.ins.on(EventName.PET_SUPER_WEAPON_LV_UP, this, this.celebrate);
    const row = VQPetTbl.getCfg(DC.getDeputyById(petId)?.cfgId ?? 0);
    // The figure loads on its own time and is kept for the celebration; the rest of the panel is
    // drawn without waiting for it.
    if (row)
      void showLargePet(this.ui.m_spine, row, DC.selfVo.userPetTaletData).then(
        (figure) => (this.figure = figure),
      );
    this.redraw();
  }

  private celebrate(): void {
    void frolic(this.figure);
    void showSK(RISE_EFFECT, this.ui.m_effect, { scale: EFFECT_SCALE, loop: false });
  }
}
