/*
 * Offers the player's pets for one of several purposes and sends the chosen one out as
 * PET_SELECT_MSG. Opening it resets the state, filters and orders the pets, then fills the rows. A
 * tap on a row either shows why that pet is refused or leads to the pick, which asks for
 * confirmation first when another pet is being replaced. The purpose and the target pet steer the
 * filter, the order, the refusals and the texts, so both must be set before any of these run.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { onPaper } from "../../../res/ui/VQCommon";
import { type PetRow, UI_VQTipsPetSelectView } from "../../../res/ui/VQPetSelect";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQPetTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { shownGrade } from "../item/rewardLook";
import { PetSelectEm, type VQPetSelectTipsData } from "../Tips/records/pets";
import { TipsBase } from "../Tips/TipsBase";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { auraOf, forCar } from "../VQGuildMirage/VQGuildMirageUtils";
import { askToReplace } from "../VQPet/askToReplace";
import { showTags } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { conversionRefusal } from "../VQPet/rules/conversion";
import { lineupRefusal } from "../VQPet/rules/formation";
import { replacingGainBy } from "../VQPet/rules/replacing";

const HINTS: Record<PetSelectEm, string> = {
  [PetSelectEm.PutOn]: "替下别的灵兽时，会继承它的等级和装备",
  [PetSelectEm.Team]: "选一只灵兽出战",
  [PetSelectEm.InCar]: "选一只灵兽同行",
  [PetSelectEm.Convert]: "选一只灵兽接过这些等级",
};

const nameOf = ({ cfgId }: DeputyGS2C) =>
  PetMgr.getPetName(cfgId, DC.selfVo.userPetTaletData) ?? "";

/** One of the player's pets is picked for a purpose, and told on the bus. */
export class VQTipsPetSelectView extends TipsBase<UI_VQTipsPetSelectView, VQPetSelectTipsData> {
  static override ui = UI_VQTipsPetSelectView;
  override beginsAnew = true;

  _selected: DeputyGS2C | null = null;
  readonly _powerCache = new Map<number, number>();

  private type = PetSelectEm.PutOn;
  private targetPet: DeputyGS2C | null = null;
  private pets: DeputyGS2C[] = [];
  /** Of the player's power, by pet, where one takes the target's slot. */
  private readonly gains = new Map<number, number>();

  /** The one whose level and equipment a newcomer takes over. */
  private get leaver(): DeputyGS2C | null {
    // Null for every purpose but PutOn, even when a target is given. This one value decides
    // whether a pick needs confirming and whether power is reckoned with the target's level.
    return this.type === PetSelectEm.PutOn ? this.targetPet : null;
  }

  onUseClick(pet: DeputyGS2C): void {
    // After a pick has been announced, further taps do nothing until the panel is opened again.
    if (this._selected) return;
    if (this.leaver) return this.showPutOnConfirm(pet, this.leaver);
    this.announce(pet);
  }

  getFakePower(pet: DeputyGS2C, formationPet: DeputyGS2C): number {
    // The key is the candidate's id alone, so an entry holds for a single formationPet; onEnable
    // clears the map before another target comes in. A stored 0 counts as missing and is worked
    // out again.
    const power = this._powerCache.get(pet.id) || PetMgr.getPetPowerWithLv(pet, formationPet);
    this._powerCache.set(pet.id, power);
    return power;
  }

  override onAwake(): void {
    this.ui.m_list.itemRenderer = (index, cell) => this.renderRow(this.pets[index], cell);
  }

  override onEnable(record: VQPetSelectTipsData): void {
    super.onEnable(record);
    const { ui } = this;
    const { type, showType, except } = record;
    if (type === PetSelectEm.InCar) closeWithoutGuild(this);
    // As it is by now: whoever has just put another in its place has passed its level on.
    const targetPet = DC.getDeputyById(record.targetPet?.id ?? 0) ?? record.targetPet;
    this.type = type;
    this.targetPet = targetPet?.copyOne() ?? null;
    this._selected = null;
    this._powerCache.clear();
    this.gains.clear();

    // Leaves out the target itself, the pets that the caller excludes and, for PutOn, those
    // already in use.
    const offered = DC.getAllDeputy([], false, showType).filter(
      ({ id }) =>
        id !== targetPet?.id &&
        !except.includes(id) &&
        !(type === PetSelectEm.PutOn && DC.isDeputyUsed(id)),
    );
    // Has to come before the ordering below, which ranks by these gains and falls back to plain
    // power for a pet without one.
    if (this.leaver) {
      const gainOf = replacingGainBy(DC.selfVo, PetMgr.inst.bondIds, this.leaver);
      for (const pet of offered) this.gains.set(pet.id, gainOf(pet));
    }
    this.pets = type === PetSelectEm.InCar ? forCar(offered) : this.ordered(offered);
    ui.m_list.numItems = this.pets.length;
    ui.m_empty.visible = this.pets.length === 0;
    ui.m_hint.text = HINTS[type];
  }

  private ordered(pets: readonly DeputyGS2C[]): DeputyGS2C[] {
    // Pets that may not be picked go last whatever they are worth, and within each group the
    // higher worth leads. Allowed pets worth 50 and 70 and a barred one worth 90 end up as 70, 50,
    // 90.
    return pets
      .map((pet) => ({
        pet,
        isBarred: Number(this.refusalOf(pet) !== ""),
        worth: this.gains.get(pet.id) ?? this.powerOf(pet),
      }))
      .sort((a, b) => a.isBarred - b.isBarred || b.worth - a.worth)
      .map(({ pet }) => pet);
  }

  /** The pick counts once it is confirmed: after a no, another can be made. */
  private showPutOnConfirm(pet: DeputyGS2C, leaver: DeputyGS2C): void {
    // An answer that arrives after the panel has been destroyed announces nothing.
    askToReplace(pet, leaver, () => this.destroyed || this.announce(pet));
  }

  private announce(pet: DeputyGS2C): void {
    // Set before the event goes out, so a tap that comes while listeners are running cannot
    // announce a second pet.
    this._selected = pet;
    E.ins.event(EventName.PET_SELECT_MSG, [pet]);
    this.closePanel();
  }

  private powerOf(pet: DeputyGS2C): number {
    return this.leaver ? this.getFakePower(pet, this.leaver) : DC.getDeputyPower(pet);
  }

  private refusalOf(pet: DeputyGS2C): string {
    const { type, targetPet } = this;
    if (type === PetSelectEm.Convert)
      return targetPet ? conversionRefusal(targetPet, pet, DC.getShipGrade()) : "";
    if (type !== PetSelectEm.PutOn) return "";
    // Tests the lineup as it would stand after the change: the candidate is in and the target is
    // out, so the two are not held against each other.
    return lineupRefusal([pet, ...PetMgr.getLineupPets().filter(({ id }) => id !== targetPet?.id)]);
  }

  /** What counts for the purpose. */
  private worthText(pet: DeputyGS2C): string {
    if (this.type === PetSelectEm.InCar) {
      const { value, points } = auraOf(pet.cfgId);
      return `灵气 ${value}，每趟多攒 ${points} 点`;
    }
    // Gains are filled only when a pet is being replaced; otherwise this is 0 and the change is
    // left off the text.
    const gain = this.gains.get(pet.id) ?? 0;
    // The sign is written apart from the amount, which is formatted without one: a gain of -300
    // gives "-" followed by the text for 300, in the warning colour.
    const change = `  总战力 [color=${gain > 0 ? onPaper.gain : onPaper.warning}]${gain > 0 ? "+" : "-"}${StringUtils.convertNum(Math.abs(gain))}[/color]`;
    return `${this.leaver ? "上阵后" : ""}战力 ${StringUtils.convertNum(this.powerOf(pet))}${gain === 0 ? "" : change}`;
  }

  private renderRow(pet: DeputyGS2C, cell: PetRow): void {
    const row = VQPetTbl.getCfg(pet.cfgId);
    if (!row) return;
    const refusal = this.refusalOf(pet);
    cell.m_pet.setData(pet);
    cell.m_pet.setPetUsed(DC.isDeputyUsed(pet.id));
    cell.m_title.set({
      text: nameOf(pet),
      color: ItemMgr.getQualityColor(shownGrade(row.quality) - 1),
    });
    cell.m_power.text = this.worthText(pet);
    showTags(cell.m_list_tag, row);
    cell.m_btn_use.set({
      title: this.type === PetSelectEm.PutOn ? "上阵" : "选择",
      grayed: refusal !== "",
    });
    // A grayed button keeps its click handler, since that tap is how the player learns the reason.
    cell.m_btn_use.setClick(() => (refusal ? FloatEffect.upItems(refusal) : this.onUseClick(pet)));
  }
}
