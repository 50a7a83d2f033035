/*
 * Gives the day tasks of DayTaskPage the celebration's layout and its numerals, without behaviour
 * of its own.
 */
import { UI_VQQingDianTaskView } from "../../../res/ui/VQFestival";
import { DayTaskPage } from "./DayTaskPage";

/** The celebration's seven days. */
export class VQQingDianTaskView extends DayTaskPage<UI_VQQingDianTaskView> {
  static override ui = UI_VQQingDianTaskView;
  protected readonly _dayMap = ["", "一", "二", "三", "四", "五", "六", "七"];
}
