import type {
  UI_VQTeamBuffAppearTips,
  UI_VQTeamFirstDoubleTips,
  UI_VQTeamMyLuckyStarTips,
} from "../../../res/ui/VQTeamTreasure";
import { FUIBase } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";

/** The next thing that the dungeon's screen has to tell. */
export type NextStep = () => void;

/** Told once. However it closes, the next step follows, which may open the next window. */
export abstract class FirstTip<
  UI extends UI_VQTeamBuffAppearTips | UI_VQTeamFirstDoubleTips | UI_VQTeamMyLuckyStarTips,
> extends FUIBase<UI> {
  private next: NextStep | undefined;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, () => this.close());
  }

  override onDisable(): void {
    const { next } = this;
    this.next = undefined;
    next?.();
  }

  protected tell(words: string, rewards: readonly ItemPair[] | null, next: NextStep): void {
    this.next = next;
    this.ui.m_words.text = words;
    this.ui.m_rewards.show(rewards);
    this.ui.m_rewards.visible = (rewards?.length ?? 0) > 0;
  }
}
