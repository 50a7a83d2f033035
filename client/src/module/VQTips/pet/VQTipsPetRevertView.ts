/*
 * Shows what the player gets back for a pet and sends the request once it is confirmed. One tab
 * resets the level, the other the quality, and the latter turns into letting go when the pet has
 * no lower form to return to. Each change of tab or amount runs redraw, which works out refusal,
 * range, returns and wording afresh from the pet's current data. Only the pet's id is stored, so a
 * pet that is gone is noticed and the window closes.
 */
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import {
  DeputyDelAndUpgradeC2GS,
  DeputyDelMSG,
  DeputyUpdateGS2C,
} from "../../../../message/game/UserDeputyData";
import { UI_VQTipsPetRevertView } from "../../../../res/ui/VQPetTips";
import { askRecord } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { VQPetTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import type { VQPetRevertTipsData } from "../../Tips/records/pets";
import { TipsBase } from "../../Tips/TipsBase";
import { mergePairs } from "../../item/rules";
import { PetMgr } from "../../VQPet/PetMgr";
import { breakUpReturns } from "../../VQPet/rules/breakUp";
import { qualityOf } from "../../VQPet/rules/compose";
import { gemsGivenBack } from "../../VQPet/rules/inheritance";
import { levelCost } from "../../VQPet/rules/conversion";
import { showNamedPet } from "../../VQPetDesc/namedPet";

/**
 * Gives back what a pet has cost: its levels, or also all that raised it above the quality S. One that
 * has not come so far is let go.
 */
export class VQTipsPetRevertView extends TipsBase<UI_VQTipsPetRevertView, VQPetRevertTipsData> {
  static override ui = UI_VQTipsPetRevertView;

  protected override readonly follows = [EventName.VQ_PET_TALENT_DATA_REFRESH];

  private petId = 0;

  private get pet(): DeputyGS2C | undefined {
    return DC.getDeputyById(this.petId);
  }

  private get isOfQuality(): boolean {
    return this.ui.m_c1.selectedIndex === 1;
  }

  /** The pet, and others like it that have not been raised either. */
  private get alike(): DeputyGS2C[] {
    const others = DC.getDeputyArrByCfgId(this.pet?.cfgId ?? 0).filter(
      (one) => one.id !== this.petId && one.lv === 1 && !PetMgr.getUseOf(one),
    );
    // The pet that the window was opened for comes first, so an amount of 1 takes that very one;
    // an amount of 3 adds the first two of the others.
    return this.pet ? [this.pet, ...others] : [];
  }

  private get chosen(): DeputyGS2C[] {
    return this.alike.slice(0, this.ui.m_amount.value);
  }

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.redraw);
    this.ui.m_amount.onChanged(this, this.redraw);
    this.ui.m_btn_sure.onClick(this, this.onSure);
  }

  override onEnable(record: VQPetRevertTipsData): void {
    super.onEnable(record);
    this.petId = record.pet?.id ?? 0;
    this.ui.m_amount.setRange(1);
    const { pet } = this;
    // A pet at level 1 has no level to reset, so it starts on the quality tab if it can be broken
    // up; one at level 5 starts on the level tab.
    this.ui.m_c1.selectedIndex = pet?.lv === 1 && breakUpReturns(pet) ? 1 : 0;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, pet } = this;
    if (!pet) return this.closePanel();
    const refusal = this.refusal(pet);
    const all = breakUpReturns(pet);
    // The first entry of the returns tells the two cases apart: if its id is a pet's, the pet goes
    // back to that form, otherwise nothing but materials is left and it can be let go.
    const isFree = all !== undefined && !VQPetTbl.getCfg(Number(all[0][0]));
    const isLetGo = isFree && this.isOfQuality;
    const most = isLetGo && !refusal ? this.alike.length : 1;
    // Must come before the returns are gathered, since chosen reads the amount. Several can go at
    // once only when letting go without a refusal; in all other cases the range is 1, which also
    // holds the level reset to this one pet.
    ui.m_amount.setRange(most, ui.m_amount.value);
    ui.m_amount.visible = most > 1;

    const parts = this.isOfQuality
      ? this.chosen.flatMap((one) => breakUpReturns(one) ?? [])
      : undefined;
    const returns = parts
      ? mergePairs(parts)
      : [...levelCost(pet.cfgId, 1, pet.lv), ...gemsGivenBack(pet)];
    showNamedPet(ui.m_from, pet);
    // Where breaking up gives nothing, parts is an empty list and the pet's own cfgId is shown
    // instead.
    if (!isLetGo) showNamedPet(ui.m_to, { cfgId: Number(parts?.at(0)?.[0] ?? pet.cfgId), lv: 1 });
    ui.m_arrow.visible = ui.m_to.visible = !isLetGo;
    ui.m_tab_quality.title = isFree ? "放归" : "还原品质";
    const title = isLetGo ? "它留下这些" : "还原后得到";
    ui.m_returned.text = returns.length > 0 ? title : "没有可以返还的东西";
    ui.m_rewards.show(returns);
    const kept = parts ? "进化和升级的材料全部返还" : "等级回到1级，升级材料全部返还";
    ui.m_hint.text = refusal || (isLetGo ? "它回山里去，不再回来" : kept);
    ui.m_btn_sure.set({ title: isLetGo ? "放归" : "还原", grayed: refusal !== "" });
  }

  /**
   * An empty string means that the pet may be reverted; redraw and onSure both rely on this. The
   * level tab asks only for a level above 1, while the quality tab also refuses a pet that is in
   * use or holds its kind's talents.
   */
  private refusal(pet: DeputyGS2C): string {
    if (!this.isOfQuality) return pet.lv > 1 ? "" : "它还没有升过级";
    if (!breakUpReturns(pet)) return "进化过的灵兽才能还原品质";
    if (DC.isDeputyUsed(pet.id)) return "请先让它下阵";
    return PetMgr.getUseOf(pet) || (this.locksTalents(pet) ? "请先重置它的天赋，拿回材料" : "");
  }

  /** Only a pet of this quality can take back what the talents of its kind have cost. */
  private locksTalents({ id, cfgId }: DeputyGS2C): boolean {
    if (qualityOf({ cfgId }) < PetMgr.PET_QUALITY_SSS) return false;
    const isInvested = (PetMgr.getPetTalentData(cfgId)?.inv.length ?? 0) > 0;
    // With talents invested, the pet is held back only if the search finds no other of its kind; a
    // second one lifts the lock.
    return isInvested && DC.getDeputyArrByCfgId(cfgId, true, true).every((one) => one.id === id);
  }

  private onSure(): void {
    const { pet } = this;
    if (!pet) return;
    // Asked again here because the grayed button still has its click handler: a tap on it then
    // floats the reason instead of sending anything.
    const refusal = this.refusal(pet);
    const depIdArr = this.chosen.map(({ id }) => id);
    const done = () => this.closePanel();
    if (refusal) FloatEffect.upItems(refusal);
    else if (this.isOfQuality)
      askRecord(this, DeputyDelMSG.with({ depIdArr }), { answer: DeputyDelMSG }, done);
    else
      askRecord(
        this,
        DeputyDelAndUpgradeC2GS.with({ depIdArr }),
        { answer: DeputyUpdateGS2C },
        done,
      );
  }
}
