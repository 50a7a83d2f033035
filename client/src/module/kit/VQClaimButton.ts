import { enumStatus } from "../../../message/enums";
import { UI_ClaimButton } from "../../../res/ui/VQCommon";
import { timer } from "../../../../engine/core";
import { afterAnswers, isAsking } from "../../manager/ask";
import { FloatEffect } from "../floatText/FloatEffect";

/** The server's number, or the two things that it is made of. */
export type ClaimStatus = enumStatus | { reached: boolean; claimed: boolean };

export interface ClaimOptions {
  /** Leads to where the reward is earned: until then the button reads "前往". */
  onGo?: (() => unknown) | null;
  /** What a tap on the grey button says. */
  why?: string;
  /** Who claims the one before it. While he waits for that, a tap waits too, and counts by what it says then. */
  after?: object;
  titles?: Partial<typeof TITLES>;
}

const TITLES = { claimable: "领取", waiting: "未达成", go: "前往", claimed: "已领取" };

/** Every `claimButton()` of a package is one. */
export class VQClaimButton extends UI_ClaimButton.Base {
  private answer: () => unknown = () => {};

  /** Each call replaces the last one's handlers. A tap does not reach the row around it. */
  show(status: ClaimStatus, onClaim: () => unknown, options: ClaimOptions = {}): void {
    const { onGo, why = "条件未达成", after } = options;
    const page = pageOf(status) ?? (onGo ? "go" : "waiting");
    const title = options.titles?.[page] ?? TITLES[page];
    this.m_state.selectedPage = page;
    this.m_claim.title = this.m_go.title = this.m_stamp.title = title;
    this.m_claim.m_red.visible = page === "claimable";
    this.answer = () => {
      if (page === "claimable") onClaim();
      else if (page === "go") onGo?.();
      else if (page === "waiting" && after && isAsking(after)) this.answerLater();
      else FloatEffect.upItems(page === "claimed" ? title : why);
    };
    this.setClick((pointer) => {
      pointer.stopPropagation();
      this.answer();
    });
  }

  /** The row around it is drawn anew first. */
  private answerLater(): void {
    afterAnswers(this, () => timer.callLater(this, () => this.answer()));
  }
}

function pageOf(status: ClaimStatus): "claimed" | "claimable" | undefined {
  const { reached, claimed } =
    typeof status === "object"
      ? status
      : { reached: status === enumStatus.kelingqu, claimed: status === enumStatus.yilingqu };
  return claimed ? "claimed" : reached ? "claimable" : undefined;
}

UI_ClaimButton.bind(VQClaimButton);
