import { TextEvent, type UIInput } from "../../../../../engine";
import { FloatEffect } from "../../floatText/FloatEffect";
import { fits } from "../rules";

/** What makes a field too long is taken back as it is typed, and the player is told why. */
export function limitLength(
  { m_input: input }: { m_input: UIInput },
  owner: object,
  longest: number,
): void {
  let accepted = "";
  // The field may have been filled since.
  input.on(TextEvent.FOCUS, owner, () => void (accepted = input.text));
  input.onChanged(owner, () => {
    if (fits(input.text, longest)) return void (accepted = input.text);
    input.text = accepted;
    FloatEffect.upItems(`写不下了，最多${longest / 2}个字`);
  });
}
