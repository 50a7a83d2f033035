/*
 * Opens two buying windows with a purse that cannot pay for all, and checks that 最大 stops where
 * the purse does.
 */
import { expect, test } from "vitest";
import { findNodes, tapText } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { AmountPicker } from "../../../res/ui/VQCommon";
import { JumpView } from "../jump/JumpView";

test.each(["ExpeditionBuyView", "VQAncientTombBuyView"] as const)(
  "the most that can be chosen is what the purse pays: %s",
  async (window) => {
    // Two cost 30 and leave 10, too little for a third: floor(40 / 15) = 2.
    await startOnMainScreen({ stock: { GOLD: 40 } }); // at 15 each
    JumpView.openNamed(window);
    await until("最大");
    await play(600);
    tapText("最大");
    const [picker] = findNodes((node) => node instanceof AmountPicker) as AmountPicker[];
    expect(picker.value).toBe(2);
  },
);
