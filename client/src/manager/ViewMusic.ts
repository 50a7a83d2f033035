import { E } from "./E";
import { EventName } from "./EventName";
import type { FUIBase } from "./FGUI";
import { SoundUtils } from "./SoundUtils";

/** The music of an open view. It comes back after a fight, or after a window with music of its own. */
export class ViewMusic {
  constructor(
    private readonly view: FUIBase,
    private readonly id: number,
  ) {}

  start(): void {
    SoundUtils.ins.ofViews.set(this, this.id);
    this.play();
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this.view, (uiName) => {
      if (uiName === this.view.uiInfo?.uiName) this.play();
    });
  }

  stop(): void {
    const { ins } = SoundUtils;
    ins.ofViews.delete(this);
    if (ins.curBgSoundId === this.id) ins.recoverChapterMusic();
  }

  private play(): void {
    SoundUtils.ins.playMusicById(this.id);
  }
}
