import { UI_Loading } from "../../../res/ui/login";

/** The loading bar, with the step that is under way. */
export class Loading extends UI_Loading.Base {
  /** `value` runs from 0 to 1. */
  show(value: number, step: string): void {
    this.bar_progress.value = value;
    this.txt_step.text = step;
  }
}
