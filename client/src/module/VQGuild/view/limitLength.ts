import { TextEvent, type UIInput } from "../../../../../engine";
import { fits } from "../rules";

/** What makes a field too long is taken back as it is typed. */
export function limitLength(
  { m_input: input }: { m_input: UIInput },
  owner: object,
  longest: number,
): void {
  let accepted = "";
  // The field may have been filled since.
  input.on(TextEvent.FOCUS, owner, () => void (accepted = input.text));
  input.onChanged(owner, () => {
    if (fits(input.text, longest)) accepted = input.text;
    else input.text = accepted;
  });
}
