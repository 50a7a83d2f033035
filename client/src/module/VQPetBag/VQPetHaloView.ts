/*
 * Lists the hero's attributes for the team, one line each with name and value from giftTexts, or
 * an empty notice when there are none.
 */
import { UI_VQPetHaloView } from "../../../res/ui/VQPetBag";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { giftTexts } from "./giftTexts";

/** All that the hero has for the team. */
export class VQPetHaloView extends FUIBase<UI_VQPetHaloView> {
  static override ui = UI_VQPetHaloView;

  override onEnable(): void {
    // Zeros are left out; the test also lets through keys for one element, such as HP_TEAM_PUPPET.
    const gifts = Object.entries(DC.selfVo.propFight1).filter(
      ([key, value]) => key.includes("TEAM") && value,
    );
    this.ui.m_empty.visible = gifts.length === 0;
    this.ui.m_list.setData(gifts, ([key, value], line) => {
      const [name, text] = giftTexts(key, value);
      line.title = name;
      line.m_value.text = text;
    });
  }
}
