/*
 * Builds one control for the four stands of a reward, with `m_state` deciding which of the claim
 * button, the go button and the stamp is shown. "claimable" and "waiting" share the claim button,
 * which "waiting" only turns grey, so it still takes taps there.
 */
import { measures } from "../../../../art/parts";
import { type Common, controller, stack } from "../../../../engine";
import type { VQClaimButton } from "../../../src/module/kit/VQClaimButton";
import { button, type ButtonOptions } from "./buttons";
import { labelled } from "./labels";
import { widget } from "./parts";
import { reddot } from "./Reddot";

export type ClaimButtonOptions = Common & Pick<ButtonOptions, "size">;

/** Words pressed aslant on what is settled. */
export const stamp = (title = "已领取", options?: Common) =>
  labelled("stamp", title, { pivot: 0.5, rotation: -8, ...options });

function declareClaim({ size = "row", ...place }: ClaimButtonOptions = {}) {
  const [wide, high] = measures.buttons[size];
  // A width or height from the caller wins over the measure of `size`. Box and buttons get the
  // same resolved pair, so { width: 300 } with "row" makes all of them 300 x 96, and a change of
  // page never alters the room taken.
  const { width = wide, height = high } = place;
  return widget(
    "ClaimButton",
    stack(
      { ...place, width, height },
      {
        m_claim: button("领取", { size, width, height }, { m_red: reddot() })
          .shownOn("m_state", "waiting", "claimable")
          .on("m_state", { waiting: { grayed: true } }),
        m_go: button("前往", { kind: "secondary", size, width, height }).shownOn("m_state", "go"),
        m_stamp: stamp().shownOn("m_state", "claimed"),
        m_state: controller("claimable", "waiting", "go", "claimed"),
      },
    ),
  );
}

export const UI_ClaimButton = declareClaim();

/** "领取", "前往", a grey button or the stamp, as a reward stands. 232 x 96 unless told. */
export const claimButton = (options?: ClaimButtonOptions) =>
  declareClaim(options).as<VQClaimButton>();
