/*
 * Asks the player whether to go on or stay and sends the answer to the server. onEnable keeps the
 * node and the opener's callback in `choice`, which both buttons read when clicked. The window
 * closes and the callback runs from the request's answer handler, not from the click itself.
 */
import { UI_VQYiJiDuoBaoEnterView } from "../../../res/ui/VQActivityDraws";
import { FUIBase } from "../../manager/FGUI";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { DrawAction, Relic, relicRow } from "./rules";

/**
 * Sent as the text of the request; the opener gets only a boolean, true for the first.
 */
const [ENTER, STAY] = ["1", "2"];

type Choice = [node: VQActivityNode, onChosen: (isEntering: boolean) => unknown];

/** The core is empty: on to the next cycle, or stay for what is left of this one. */
export class VQYiJiDuoBaoEnterView extends FUIBase<UI_VQYiJiDuoBaoEnterView> {
  static override ui = UI_VQYiJiDuoBaoEnterView;

  private choice!: Choice;

  override onAwake(): void {
    this.ui.m_btn_enter.onClick(this, () => this.choose(ENTER));
    this.ui.m_btn_continue.onClick(this, () => this.choose(STAY));
  }

  override onEnable(choice: Choice): void {
    this.choice = choice;
    const [{ cfgId, activityData }] = choice;
    // The gifts come from the row of the cycle that is being played.
    const row = relicRow(cfgId, activityData.numArr[Relic.Cycle]);
    this.ui.m_text.text =
      "圈心已经拓空了。进下一环，换一台新的；留下，把剩的也拓完，还有一份清台礼。";
    this.ui.m_rewards.show(row?.cleitem);
  }

  private choose(text: string): void {
    const [{ id, activityData }, onChosen] = this.choice;
    const [{ cfgId }] = activityData.children;
    const onAnswer = () => {
      this.close();
      onChosen(text === ENTER);
    };
    const request: [number, number, number, string] = [id, cfgId, DrawAction.Claim, text];
    VQActivityNet.ins.askFor(this, request, onAnswer, undefined, { alone: true });
  }
}
