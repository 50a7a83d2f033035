import { type Callback, clamp, runCallback, tweenMs, tweens } from "../../../../engine";
import { onPaper } from "../../../res/ui/VQCommon";
import { LINE_HEIGHT, PAPER_HEIGHT, UI_VQDialogItem } from "../../../res/ui/VQDialog";
import { DC } from "../../manager/DataCenter";
import { dropIconUrl, VQDialogTbl } from "../../tbl";
import { bustOf, HERO } from "./bustOf";

const LETTER_MS = 40;
/** The name plate and what is shown beside a speaker keep this far from the paper's ends. */
const PLATE_EDGE = 36;
const THING_EDGE = 30;

/** One line of a story: who speaks, and his words coming letter by letter. */
export class VQDialogItem extends UI_VQDialogItem.Base {
  private onEnd: Callback | null = null;

  /** Here: the letters are still coming. Switching it off shows the rest at once. */
  override get isShowing(): boolean {
    return this.m_c2.selectedPage === "revealing";
  }
  override set isShowing(on: boolean) {
    if (on || !this.isShowing) return;
    tweens.stop(this.m_content);
    this.m_content.revealed = 1;
    this.m_c2.selectedPage = "whole";
    runCallback(this.onEnd);
  }

  /** `onEnd` runs when the whole line is shown. */
  setData(lineId: number, onEnd: Callback | null): void {
    const line = VQDialogTbl.getCfg(lineId)!;
    const { m_content } = this;
    this.onEnd = onEnd;
    this.m_c1.selectedIndex = line.orientation;
    this.m_c2.selectedPage = "revealing";
    this.m_box.height = clamp(line.height ?? 0, PAPER_HEIGHT, LINE_HEIGHT - 2 * PLATE_EDGE);
    this.showSpeaker(line);

    tweens.stop(m_content);
    m_content.set({ text: line.dialog, color: line.colorArr?.[0] ?? onPaper.main, revealed: 0 });
    tweenMs.to(m_content, { revealed: 1 }, (m_content.plainText.length + 1) * LETTER_MS, {
      onComplete: () => (this.isShowing = false),
    });
  }

  /** It stays to be read, out of the light. */
  stepBack(): void {
    this.m_c2.selectedPage = "past";
  }

  private showSpeaker(line: VQDialogTbl): void {
    const { m_role, m_name, m_things, m_thing, m_box } = this;
    const isRight = this.m_c1.selectedPage === "right";
    const bust = bustOf(line);
    m_role.icon = bust;

    const name = line.title ?? (line.origin === HERO ? DC.selfVo.nickname : "");
    m_name.set({ text: name, visible: name !== "" });
    m_name.set(
      isRight ? { left: undefined, right: PLATE_EDGE } : { right: undefined, left: PLATE_EDGE },
    );

    const thing = line.imgArr?.[0];
    const room = m_box.width - m_things.width;
    m_thing.icon = thing ? dropIconUrl(thing) : "";
    m_things.visible = thing !== undefined;
    if (this.m_c1.selectedPage === "middle") m_things.x = room / 2;
    else m_things.x = isRight === !bust ? room - THING_EDGE : THING_EDGE;
  }
}

UI_VQDialogItem.bind(VQDialogItem);
