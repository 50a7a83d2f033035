import { E } from "./E";
import { EventName } from "./EventName";
import type { FUIBase } from "./FGUI";
import { SoundUtils } from "./SoundUtils";

/** The music of a view that is on top; what played before comes back with its end. */
export class ViewMusic {
  private before: number | undefined;

  constructor(
    private readonly view: FUIBase,
    private readonly id: number,
  ) {}

  start(): void {
    this.before = SoundUtils.ins.curBgSoundId;
    this.play();
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this.view, (uiName) => {
      if (uiName === this.view.uiInfo?.uiName) this.play();
    });
  }

  stop(): void {
    if (SoundUtils.ins.curBgSoundId === this.id) SoundUtils.ins.playMusicById(this.before);
  }

  private play(): void {
    SoundUtils.ins.playMusicById(this.id);
  }
}
