/*
 * Lets the player pair a pet that gives its levels with one that takes them, shows the outcome and
 * sends the pair off. Only the two ids are kept; the pets are looked up in DC at each use, so a
 * redraw works on current records. onEnable sets the giver and clears the taker, the choice comes
 * back through PET_SELECT_MSG, and the answer to the request closes the panel.
 */
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import { DeputyDelAndUpgradeC2GS, DeputyUpdateGS2C } from "../../../../message/game/UserDeputyData";
import { UI_VQTipsPetChangeView } from "../../../../res/ui/VQPetTips";
import { askRecord } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";
import { PetSelectEm, type VQPetChangeTipsData } from "../../Tips/records/pets";
import { TipsBase } from "../../Tips/TipsBase";
import { gemsGivenBack } from "../../VQPet/rules/inheritance";
import { conversionOf } from "../../VQPet/rules/conversion";
import { showNamedPet } from "../../VQPetDesc/namedPet";

/** Passes the levels of one pet on to another. */
export class VQTipsPetChangeView extends TipsBase<UI_VQTipsPetChangeView, VQPetChangeTipsData> {
  static override ui = UI_VQTipsPetChangeView;

  /**
   * 0 means that nobody is chosen.
   */
  private giverId = 0;
  private takerId = 0;

  private get giver(): DeputyGS2C | undefined {
    return DC.getDeputyById(this.giverId);
  }

  private get taker(): DeputyGS2C | undefined {
    return DC.getDeputyById(this.takerId);
  }

  override onAwake(): void {
    this.ui.m_to.setClick(() => this.chooseTaker());
    this.ui.m_btn_sure.onClick(this, this.onSure);
  }

  override onEnable(record: VQPetChangeTipsData): void {
    super.onEnable(record);
    E.ins.on(EventName.PET_SELECT_MSG, this, this.onSelectPet);
    this.giverId = record.selectPet?.id ?? 0;
    this.takerId = 0;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, giver, taker } = this;
    // Its levels may have passed on with an answer that the line has lost.
    if (giver && giver.lv <= 1) return this.closePanel();
    // Stays undefined until both pets are there, and the rewards and the new level with it.
    const result = giver && taker && conversionOf(giver, taker, DC.getShipGrade());
    showNamedPet(ui.m_from, giver, "回到1级");
    showNamedPet(ui.m_to, taker, result ? `升到${result.lv}级` : " ");
    const returns = result && [...result.left, ...gemsGivenBack(giver)];
    // Only an empty list means that nothing is left over; without a taker there is no list yet,
    // and the general line stands.
    ui.m_returned.text = returns?.length === 0 ? "材料正好用完" : "多出的材料会返还";
    ui.m_rewards.show(returns);
    ui.m_btn_sure.grayed = !taker;
  }

  private chooseTaker(): void {
    const tips = FGUITipsManager.ins.getData(EventName.PET_SELECT_TIP);
    Object.assign(tips, { type: PetSelectEm.Convert, targetPet: this.giver }).show();
  }

  private onSelectPet(pet: DeputyGS2C): void {
    const { giver } = this;
    // A pet cannot take its own levels, so picking the giver changes nothing.
    if (!giver || pet.id === giver.id) return;
    this.takerId = pet.id;
    this.redraw();
  }

  private onSure(): void {
    const { giver, taker } = this;
    // Without a taker the button is grey but still answers, by leading to the choice.
    if (!giver || !taker) return this.chooseTaker();
    // The giver goes first: the order is all that tells the two apart in this request.
    const request = DeputyDelAndUpgradeC2GS.with({ depIdArr: [giver.id, taker.id] });
    askRecord(this, request, { answer: DeputyUpdateGS2C }, () => this.closePanel());
  }
}
