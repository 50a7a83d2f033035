/*
 * Plays the search of a dog and then lets the player dig up the event's reward. The spot to tap
 * stays hidden until the search animation has ended; tapping it answers the event and closes the
 * window through answerAndClose.
 */
import { Skeleton } from "../../../../../engine";
import { UI_VQDiFengDiscoverGouTouJinView } from "../../../../res/ui/VQDifeng";
import { FUIBase } from "../../../manager/FGUI";
import type { VQDifengEventTbl } from "../../../tbl";
import { answerAndClose, showScene } from "./eventLook";

/** The dog sniffs about, and shows where to dig. */
export class VQDiFengDiscoverGouTouJinView extends FUIBase<UI_VQDiFengDiscoverGouTouJinView> {
  static override ui = UI_VQDiFengDiscoverGouTouJinView;

  override onEnable(event: VQDifengEventTbl): void {
    const { ui } = this;
    showScene(ui, event);
    // Hidden again at each opening, so the find cannot be taken before the search is over.
    ui.m_icon.visible = ui.m_pos.visible = false;
    ui.m_dots.text = "正在找……";
    // A dog from an earlier opening is removed first, or two would stand there.
    ui.m_spine.removeChildren(true);
    const dog = ui.m_spine.addChild(new Skeleton("dynamic/skin/dog/gouzi"));
    // Places the dog at the middle of the lower edge: in a holder 200 wide its x is 100.
    Object.assign(dog, { x: ui.m_spine.width / 2, y: ui.m_spine.height, scale: 1.3 });
    dog.play("run_a", true);
    ui.m_t0.play(() => {
      dog.play("idle_a", true);
      ui.m_pos.visible = true;
      ui.m_dots.text = "就在那儿，点一下挖出来！";
    });
    ui.m_pos.setClick(() => answerAndClose(this, event));
  }
}
