import { Rig } from "../skeleton/Rig";
import type { Box, Movie } from "./drawing";
import type { Surface, SurfaceHost } from "./Surface";

/** A movie counts in frames like any clip, and moves this often in a second. */
const FRAMES_PER_SECOND = 30;

const secondsOf = ({ motion, pace = 1 }: Movie): number => motion.seconds / pace;

export const frameCountOf = (movie: Movie): number =>
  Math.max(1, Math.round(secondsOf(movie) * FRAMES_PER_SECOND));

export const frameMsOf = (movie: Movie): number => (secondsOf(movie) * 1000) / frameCountOf(movie);

/** Shows the pieces of one movie in a rectangle, and holds their textures meanwhile. */
export class MovieScreen {
  private readonly rig: Rig;
  private sharpAt = 0;

  constructor(
    private readonly movie: Movie,
    private readonly host: SurfaceHost,
  ) {
    this.rig = new Rig(movie.pieces);
    this.rig.container.eventMode = "none";
    host.add(this.rig.container);
  }

  get isDrawn(): boolean {
    return this.rig.isDrawn;
  }

  /** With the tint and the detail that a still picture would have on that surface. */
  show(frame: number, [x, y, width, height]: Box, { tint, detail }: Surface): void {
    const { rig, movie } = this;
    const [left, top, wide, high] = movie.box;
    const [scaleX, scaleY] = [width / wide, height / high];
    const sharpAt = detail * Math.max(Math.abs(scaleX), Math.abs(scaleY));
    if (sharpAt !== this.sharpAt) rig.dress(new Map(), (this.sharpAt = sharpAt));
    rig.container.tint = tint;
    rig.container.scale.set(scaleX, scaleY);
    rig.container.position.set(x - left * scaleX, y - top * scaleY);
    rig.pose(movie.motion, (movie.motion.seconds * (frame + 0.5)) / frameCountOf(movie));
  }

  dispose(): void {
    this.rig.release();
    this.host.remove(this.rig.container);
  }
}
