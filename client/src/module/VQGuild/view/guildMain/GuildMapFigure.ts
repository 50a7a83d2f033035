/*
 * Draws one hero on the guild map: name, title and an animated skeleton that stands or runs.
 * Skeletons load asynchronously, so show, run and stop record the wanted state at once, and play
 * applies it when a skeleton is there. The owner places the box in the scene and disposes of it.
 */
import type { Skeleton } from "../../../../../../engine";
import { MapFigure } from "../../../../../res/ui/VQGuild";
import { VQHeadTitleTbl } from "../../../../tbl";
import { type PlayerLook, showPlayer } from "../../../../utils/VQViewUtils";
import { heroSkinOf } from "../../../../utils/VQViewUtils/players";
import { UIAniEm } from "../../../../Enum";
import { WorldObjectDirEm } from "../../../fakeWorld/FakeWorldDefines";

const { LeftUp, LeftDown, RightUp } = WorldObjectDirEm;
const SCALE = 0.7;
const STANDING = 0;

/** A hero in the guild's yard, with his name and title. */
export class GuildMapFigure {
  readonly box = MapFigure.create();
  private spines: Skeleton[] = [];
  private direction: WorldObjectDirEm | typeof STANDING = STANDING;
  private looksLeft = false;
  private shown = "";

  /** Also after he has changed his name, title or clothes. */
  show(look: PlayerLook, nickname: string, title: number): void {
    this.box.m_name.text = nickname;
    VQHeadTitleTbl.setTitle(this.box.m_title, title);
    const outfit = JSON.stringify(heroSkinOf(look));
    // Name and title are already set above; the costly load runs again just when the outfit
    // differs.
    if (outfit === this.shown) return;
    this.shown = outfit;
    // Until the new skeleton is there play returns early, and the direction kept meanwhile is
    // played after loading.
    this.spines = [];
    void showPlayer(this.box.box_roleSpine, look, SCALE).then((spines) => {
      // A load may end after the box is disposed of or after a newer outfit was asked for; its
      // result is then dropped, so an older look cannot replace a later one.
      if (this.box.isDisposed || outfit !== this.shown) return;
      this.spines = spines;
      this.play(this.direction);
    });
  }

  /** Nearer ones stand in front. */
  moveTo({ x, y }: { x: number; y: number }): void {
    this.box.setXY(x, y);
    this.box.zOrder = Math.round(y);
  }

  /** A new animation only where the direction is another. */
  run(direction: WorldObjectDirEm): void {
    if (direction === this.direction) return;
    this.looksLeft = direction === LeftUp || direction === LeftDown;
    this.play((this.direction = direction));
  }

  stop(): void {
    // The side he looks to is kept: after running LeftUp he stands with his front shown, still
    // turned left.
    this.play((this.direction = STANDING));
  }

  private play(direction: WorldObjectDirEm | typeof STANDING): void {
    const [hero] = this.spines;
    if (!hero) return;
    const isBack = direction === LeftUp || direction === RightUp;
    this.box.box_roleSpine.scaleX = hero.turnFor(isBack ? "b" : "a", !this.looksLeft);
    const running = isBack ? "run_b" : "run_a";
    hero.play(direction === STANDING ? UIAniEm.Idle2 : running, true, true);
  }
}
