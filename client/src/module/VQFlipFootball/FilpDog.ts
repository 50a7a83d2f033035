import { clock, Skeleton } from "../../../../engine";
import type { VQFlipDog } from "../../../res/ui/VQFlipFootball";
import { FilpBase } from "./FilpBase";
import { FilpCollision } from "./FilpCollision";

/** The dog as a puppet that can dig, too. */
export const DOG_URL = "dynamic/uieffect/material/dog";
const SIDE = 96;
const DOG_SCALE = 0.86;
/** Degrees for each unit of way: he tumbles as a ball of his size would roll. */
const TUMBLE = 0.5;

export enum DogState {
  /** On the pad, which shows a dog of its own. */
  OnPad = 0,
  Flying = 1,
  Landed = 2,
}

/** The dog once he has left the pad. */
export class FilpDog extends FilpBase<VQFlipDog> {
  /** The scene is built, and he can be shot. */
  isInit = false;
  /** The shot is over. */
  isEnd = false;
  state = DogState.OnPad;
  private readonly sk: Skeleton;

  constructor(ui: VQFlipDog) {
    super(ui);
    this.sk = ui.m_sk.addChild(new Skeleton(DOG_URL));
    this.sk.setScale(DOG_SCALE);
    this.collision = new FilpCollision({ width: SIDE, height: SIDE });
    this.changeState(DogState.OnPad);
  }

  changeState(state: DogState): void {
    this.state = state;
    this.ui.visible = state !== DogState.OnPad;
    if (state === DogState.Flying) this.sk.play("run_a", true);
    if (state === DogState.Landed) {
      this.ui.m_ball.rotation = 0;
      this.sk.play("idle_a", true);
    }
  }

  /** Dust rises where he comes down. */
  touchGround(): void {
    this.ui.m_hit.visible = true;
    this.ui.m_land.play();
  }

  /** `strike` is 1 to 3: he rears, pounces and settles. */
  dig(strike: number): void {
    this.sk.play(`idle2_a${strike}`, false, true);
  }

  override follow(): void {
    super.follow();
    const { vx, vy } = this.collision;
    if (this.state !== DogState.Flying) return;
    const { m_ball } = this.ui;
    m_ball.rotation += (vx + Math.sign(vx || 1) * Math.abs(vy) * 0.4) * TUMBLE * clock.deltaSeconds;
  }
}
