/*
 * Three views that differ only in the pass type, the skin name and the pair of words they hand to
 * their common base class.
 */
import { enumBPType } from "../../../message/enums";
import { VQBattlePassBaseView } from "./VQBattlePassBaseView";

/** It rises with the days come. */
export class VQBattlePassLoginDayView extends VQBattlePassBaseView {
  protected readonly _bpType = enumBPType.loginDay;
  protected readonly _skinName = "battlepassloginday";
  /**
   * `as const` keeps this a fixed pair of literals instead of a string array of unknown length.
   */
  protected readonly counts = ["来了", "天"] as const;
}

/** It rises with exploring. */
export class VQBattlePassTanBaoView extends VQBattlePassBaseView {
  protected readonly _bpType = enumBPType.career;
  protected readonly _skinName = "battlepasstanbao";
  protected readonly counts = ["探宝", "步"] as const;
}

/** It rises with the draws. */
export class VQBattlePassXunBaoView extends VQBattlePassBaseView {
  /**
   * PASS_COUNTERS adds up pet draws and treasure draws for this type.
   */
  protected readonly _bpType = enumBPType.lottery3;
  protected readonly _skinName = "battlepassxunbao";
  protected readonly counts = ["抽了", "次"] as const;
}
