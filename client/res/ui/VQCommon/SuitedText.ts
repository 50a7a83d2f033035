import { onPaper, texts } from "../../../../art/parts";
import { clock, maker, type TextOptions, UIComponent, UIText } from "../../../../engine";
import { isOnPaper } from "./groundBehind";
import { LEAST_TEXT } from "./texts";

/** A caption that loses its outline where it lies on paper: there it would be heavy, and grey from afar. */
class SuitedText extends UIText {
  protected override stageChanged(): void {
    super.stageChanged();
    // The ground is known once the frame's layout stands.
    if (this.onStage) clock.once("layout", this, this.suit);
  }

  private suit(): void {
    if (!(this.parent instanceof UIComponent) || !isOnPaper(this.parent)) return;
    this.fill = onPaper.main;
    this.stroke = 0;
  }
}

/** The name below a sign or a face, for scenes and paper alike. */
export const nameBelow = (value = "", options?: TextOptions) =>
  maker(() => new SuitedText(), {
    style: texts.caption,
    align: "center",
    overflow: "shrink",
    minFontSize: LEAST_TEXT,
    ...options,
    pattern: value,
  });
