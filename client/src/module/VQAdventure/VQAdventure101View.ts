import { timer } from "../../../../engine/core";
import { diceURL } from "../../../res/ui/Expedition";
import { UI_VQAdventure101View } from "../../../res/ui/VQAdventure";
import { SoundUtils } from "../../manager/SoundUtils";
import type { VQAdventureTbl } from "../../tbl";
import { AdventureView } from "./AdventureView";
import { winningSum } from "./rules";
import { showWords } from "./showWords";
import { type AdventureOutcome, VQAdventureMgr } from "./VQAdventureMgr";

const DICE_SOUND = 10074;
const ROLL_MS = 850;
/** The sum stands there for so long before the gain comes. */
const LOOK_MS = 1400;

/** Dice against a sum. */
export class VQAdventure101View extends AdventureView<UI_VQAdventure101View> {
  static override ui = UI_VQAdventure101View;

  /** Its gain is shown when the view closes, also before the dice lie still. */
  private outcome: AdventureOutcome | undefined;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_roll.onClick(this, this.roll);
  }

  override onEnable(row: VQAdventureTbl): void {
    const { ui } = this;
    showWords(ui, row);
    ui.m_lab_goal.text = `${row.Param1}颗骰子，掷到${winningSum(row)}点就赢`;
    ui.m_lab_sum.text = "";
    ui.m_btn_roll.enabled = true;
    ui.m_list_dice.numItems = Number(row.Param1);
  }

  /** The dice are told by what follows them, also when the line has broken over them. */
  protected override redraw(): void {
    if (!this.outcome) super.redraw();
  }

  override onDisable(): void {
    super.onDisable();
    this.outcome?.showGain();
    this.outcome = undefined;
  }

  private roll(): void {
    this.ui.m_btn_roll.enabled = false;
    VQAdventureMgr.ins.answer(
      1,
      (outcome) => (this.isOpening ? this.show(outcome) : outcome.showGain()),
      () => this.destroyed || (this.ui.m_btn_roll.enabled = true),
    );
  }

  private show(outcome: AdventureOutcome): void {
    this.outcome = outcome;
    SoundUtils.ins.playSoundById(DICE_SOUND);
    for (const [at, cell] of this.ui.m_list_dice.cells.entries()) {
      cell.m_t0.play();
      timer.once(ROLL_MS / 2, cell, () => (cell.m_face.url = diceURL(outcome.dice[at] ?? 1)));
    }
    timer.once(ROLL_MS, this, () => {
      const sum = outcome.dice.reduce((total, pips) => total + pips, 0);
      this.ui.m_lab_sum.text = outcome.isLucky ? `${sum}点，赢了` : `${sum}点，差一点`;
    });
    timer.once(ROLL_MS + LOOK_MS, this, () => this.close());
  }
}
