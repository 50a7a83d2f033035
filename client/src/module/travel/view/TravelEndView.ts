/*
 * Shows what a trip has brought: score, rewards and the change in the dog's attributes, with ways
 * to go home, go on or buy a meal. The home and meal buttons only send a request while a trip is
 * on; the view closes when the changed trip data is announced. `onAwake` ties the buttons, and
 * `onEnable` fills the view from the trip as it stands.
 */
import { TravelRequest } from "../../../../message/enums";
import { UI_TravelEndView } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import type { ItemPair } from "../../../tbl";
import { firstDogSkin, showMonsterBySkin } from "../../../utils/VQViewUtils";
import { isSpent } from "../rules";
import { TravelClientData } from "../TravelClientData";
import { TravelCtr } from "../TravelCtr";
import { nextPrice } from "./rests";

const DOG_SCALE = 1.3;

/** The dog at the door, with all that the trip has won. */
export class TravelEndView extends FUIBase<UI_TravelEndView> {
  static override ui = UI_TravelEndView;
  override blockOther = true;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_home.onClick(this, () => {
      if (DC.selfVo.travelData.cfgId === 0) this.close();
      else TravelCtr.ins.TravelMsg(TravelRequest.Home);
    });
    ui.m_btn_on.onClick(this, () => this.close());
    ui.m_btn_meal.onClick(this, this.onClickMeal);
  }

  override onEnable(rewards: ItemPair[] = []): void {
    const { ui } = this;
    const { travelData } = DC.selfVo;
    // Remembered from the opening, so that a reset closes the view only if he was spent then and
    // no longer is. One who was never spent would otherwise lose the view at any reset.
    const wasSpent = isSpent(travelData);
    E.ins
      .on(EventName.TRAVEL_RESET, this, () => {
        const { travelData: trip } = DC.selfVo;
        // He may be home, or have eaten, while the line was cut.
        if (trip.cfgId === 0 || (wasSpent && !isSpent(trip))) this.close();
      })
      .on(EventName.TRAVEL_PROP_DATA, this, () => isSpent(DC.selfVo.travelData) || this.close());
    ui.m_score.setVars({ score: travelData.dayNum });
    ui.m_rewards.show(rewards);
    ui.m_empty.visible = rewards.length === 0;
    const { hpc, att, speed } = TravelClientData.ins.updateEndDic(travelData);
    // Attributes that have not changed are left out: 3, 0 and -1 give "体力+3  速度-1".
    const grown = [
      ["体力", hpc],
      ["力气", att],
      ["速度", speed],
    ].flatMap(([name, change]) => (change === 0 ? [] : `${name}${signed(Number(change))}`));
    ui.m_grown.text =
      grown.length > 0 ? `一路上的见闻，让他${grown.join("  ")}` : "路是走过了，肚子也饿了。";
    void showMonsterBySkin(firstDogSkin(), ui.m_dog, DOG_SCALE);

    // One who is still on his feet may just as well go on.
    const price = nextPrice(TravelRequest.BuyHealth);
    ui.m_btn_on.visible = ui.m_hint.visible = !wasSpent;
    // A meal is offered only to one who is spent, and only while there is a price left; after the
    // last meal he can only go home.
    ui.m_btn_meal.visible = wasSpent && price !== undefined;
    ui.m_btn_meal.show(price);
  }

  private onClickMeal(): void {
    if (this.ui.m_btn_meal.check()) TravelCtr.ins.TravelMsg(TravelRequest.BuyHealth);
  }
}

const signed = (value: number): string => (value < 0 ? String(value) : `+${value}`);
