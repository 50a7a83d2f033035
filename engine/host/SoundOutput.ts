import { timer } from "../core";

export interface SoundRequest {
  url: string;
  /** How often it plays; 0 is without end. */
  loops: number;
  music: boolean;
  volume: number;
  /** An effect that begins later than this is dropped. */
  latestMs: number;
}

/** One sound that is playing. */
export interface Voice {
  setVolume(volume: number): void;
  stop(): void;
}

export interface SoundOutput {
  /** `ended` comes once, later, at the natural end: not after `stop`, never for an endless play. */
  start(request: SoundRequest, ended: () => void): Voice;
  /** Gets an effect ahead of its first play. */
  prepare?(url: string): Promise<unknown>;
  /** Computes the music that waits for the first touch. */
  composeFirst?(): void;
}

export const SILENT_EFFECT_MS = 500;
export const SILENT_MUSIC_MS = 60_000;

/** Without a page: plays are written down and end after a fixed time. */
export class SilentOutput implements SoundOutput {
  readonly plays: SoundRequest[] = [];

  start(request: SoundRequest, ended: () => void): Voice {
    this.plays.push(request);
    const length = request.music ? SILENT_MUSIC_MS : SILENT_EFFECT_MS;
    if (request.loops > 0) timer.once(length * request.loops, this, ended);
    return {
      setVolume: (volume) => (request.volume = volume),
      stop: () => timer.clear(this, ended),
    };
  }
}
