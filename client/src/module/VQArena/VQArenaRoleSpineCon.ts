/*
 * Shows one player's figure and turns it to the direction and action that are asked for. The
 * figure loads after `init` has returned, so `play` stores the wish first and shows it only when
 * there is a figure; `init` then catches up with the latest one. Actions outside `LOOPING` run
 * once and fall back to `idle2`.
 */
import { type Skeleton, SkeletonEvent } from "../../../../engine";
import type { ArenaUserData } from "../../../message/game/ArenaMsg";
import { UI_VQArenaRoleSpineCon } from "../../../res/ui/VQArena";
import { VQHeadTitleTbl } from "../../tbl";
import { showPlayer } from "../../utils/VQViewUtils";
import { WorldObjectActionEm, WorldObjectDirEm } from "../fakeWorld/FakeWorldDefines";
import { ArenaMgr } from "./ArenaMgr";

const { LeftUp, RightUp, RightDown } = WorldObjectDirEm;
/**
 * These repeat until another is played. An action that is missing here ends, and the STOPPED
 * handler in `init` then returns to `idle2`.
 */
const LOOPING = [WorldObjectActionEm.idle, WorldObjectActionEm.idle2, WorldObjectActionEm.run];
const FIGURE_SCALE = 0.5;

/** A player's figure with his name and title, which show while he stands in the middle. */
export class VQArenaRoleSpineCon extends UI_VQArenaRoleSpineCon.Base {
  private figure: Skeleton | undefined;
  private action = WorldObjectActionEm.idle2;
  private direction = RightDown;

  init(player: ArenaUserData): void {
    this.m_name.set({ text: player.nickname, visible: false });
    VQHeadTitleTbl.setTitle(this.m_title, player.curTitle);
    void showPlayer(this.m_body, ArenaMgr.inst.lookOf(player), FIGURE_SCALE).then(([figure]) => {
      // Loading may outlast the component, or yield no figure. Without this check a disposed
      // component would be given handlers and an animation.
      if (this.isDisposed || !figure) return;
      this.figure = figure;
      figure.on(SkeletonEvent.STOPPED, this, () =>
        this.play(WorldObjectActionEm.idle2, this.direction),
      );
      // Plays whatever was asked for last while loading, or `idle2` towards the lower right if
      // nothing was.
      this.play(this.action, this.direction);
    });
  }

  play(action: WorldObjectActionEm, direction: WorldObjectDirEm): void {
    // Stored before the check for the figure, so that a call during loading is not lost.
    [this.action, this.direction] = [action, direction];
    const { figure } = this;
    if (!figure) return;
    const isBack = direction === LeftUp || direction === RightUp;
    const looksRight = direction === RightUp || direction === RightDown;
    const pose = isBack ? "b" : "a";
    this.m_body.setScale(figure.turnFor(pose, looksRight), 1);
    // The enum gives back the action's name, and the pose tells back from front: `run` towards
    // LeftUp becomes `run_b`, towards RightDown `run_a`.
    const name = `${WorldObjectActionEm[action]}_${pose}`;
    figure.play(name, LOOPING.includes(action), true);
  }

  /** Larger and in orange while he duels. */
  showName(isDuelling: boolean): void {
    this.m_name.visible = this.m_title.visible = isDuelling;
    if (isDuelling) this.m_name.set({ color: "#FF9A2E", fontSize: 40 });
  }
}
