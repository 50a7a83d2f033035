import { eCmdType } from "../../../../message/commands";
import type { TextCheckKind } from "../../../../message/enums";
import { ask, isAsking } from "../../../manager/ask";
import { FloatEffect } from "../../floatText/FloatEffect";
import { BAD_WORDS } from "../rules";

/**
 * Has the server look at what the player typed. `onPassed` runs once all of it may be used, and
 * should send these same texts: the fields may have changed meanwhile. Empty ones pass.
 */
export function checkTexts(
  owner: object,
  texts: readonly [kind: TextCheckKind, text: string][],
  onPassed: () => void,
): void {
  if (isAsking(owner, eCmdType.channelTextCheck)) return;
  const typed = texts.filter(([, text]) => text !== "");
  if (typed.length === 0) return onPassed();
  let [passed, refused] = [0, 0];
  const count = () => {
    if (passed + refused < typed.length) return;
    if (refused === 0) onPassed();
    else FloatEffect.upItems(BAD_WORDS);
  };
  for (const [kind, text] of typed)
    ask(
      owner,
      eCmdType.channelTextCheck,
      {
        ...{ value: [kind], strvalue: [text] },
        ...{ parallel: true, quiet: true },
        // An answer that is lost with the line tells nothing of the words.
        onFailed: (error) => {
          if (error === undefined) return;
          refused++;
          count();
        },
      },
      () => {
        passed++;
        count();
      },
    );
}
