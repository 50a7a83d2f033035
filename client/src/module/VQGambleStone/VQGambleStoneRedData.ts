/*
 * Works out the two counts behind the red dots on the guess tabs, anew from the hall's data at
 * each refresh. The guess view also reads the second one to choose the tab it opens on.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { isRight, settingsOf, takesGuesses } from "./rules";
import { VQGambleStoneData } from "./VQGambleStoneData";

/** The running stone may be guessed at, or a guess has won. */
export class VQGambleStoneRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.GambleStone;
  protected override readonly triggers = [
    EventName.VQ_GAMBLE_STONE_DATA_CHANGED,
    EventName.VQ_GAMBLE_STONE_GUESS_DATA_CHANGED,
  ];

  override realRefresh(): void {
    const data = VQGambleStoneData.ins;
    const { gsData, setting, guessArr } = data;
    // All three must hold: a stone is running, it still takes guesses, and the player has none on
    // it yet.
    const mayGuess =
      !!gsData && takesGuesses(gsData, settingsOf(setting?.setId)) && !data.findGuessData(gsData);
    this.setCount(VQReddotConst.gambleStoneGuessTab0, mayGuess);
    // Three right guesses of which one has status 1 give a count of 2.
    this.setCount(
      VQReddotConst.gambleStoneGuessTab1,
      guessArr.filter((guess) => isRight(guess) && !guess.status).length,
    );
  }
}
