import { UI_VQNewChapterView } from "../../../res/ui/VQExplore";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQBlackScreenTbl } from "../../tbl";
import { MainViewState } from "../../VQDefines";
import { holdPopups } from "../popup/besidePopups";
import { LevelMgr } from "../VQLevel/LevelMgr";

const TITLE_SOUND = 10187;

/** The name of a chapter, over its first room. It takes no taps, and goes by itself. */
export class VQNewChapterView extends FUIBase<UI_VQNewChapterView> {
  static override ui = UI_VQNewChapterView;
  override openSoundId = TITLE_SOUND;

  override onEnable(): void {
    holdPopups(this);
    const chapter = LevelMgr.getCurChapter();
    const { m_number, m_name, m_desc, m_t0 } = this.ui;
    this.ui.touchable = false;
    m_number.setVars({ n: chapter?.areaId ?? 0 });
    m_name.title = chapter?.name ?? "";
    const curtain = VQBlackScreenTbl.getCfg(chapter?.areaId ?? 0);
    m_desc.text = curtain?.text ?? chapter?.desc ?? "";
    m_t0.play(() => this.close());
    // Whoever goes to the guild's map at once has left the chapter.
    E.ins.on(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, this, (state) => {
      if (state !== MainViewState.Shown) this.close();
    });
  }

  /** It plays once. */
  protected override redraw(): void {}
}
