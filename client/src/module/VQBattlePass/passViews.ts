import { enumBPType } from "../../../message/enums";
import { VQBattlePassBaseView } from "./VQBattlePassBaseView";

/** It rises with the days come. */
export class VQBattlePassLoginDayView extends VQBattlePassBaseView {
  protected readonly _bpType = enumBPType.loginDay;
  protected readonly _skinName = "battlepassloginday";
  protected readonly totalText = "来了{0}天";
}

/** It rises with exploring. */
export class VQBattlePassTanBaoView extends VQBattlePassBaseView {
  protected readonly _bpType = enumBPType.career;
  protected readonly _skinName = "battlepasstanbao";
  protected readonly totalText = "探宝{0}步";
}

/** It rises with the draws. */
export class VQBattlePassXunBaoView extends VQBattlePassBaseView {
  protected readonly _bpType = enumBPType.lottery3;
  protected readonly _skinName = "battlepassxunbao";
  protected readonly totalText = "抽了{0}次";
}
