import { callGuarded, runCallback, type Callback } from "../core";
import { SilentOutput, type SoundOutput, type Voice } from "./SoundOutput";
import { type SoundSource, WebAudioOutput } from "./WebAudioOutput";

export type { Samples } from "./WebAudioOutput";

export interface PlayOptions {
  /** 0 is without end: so plays music, and an effect once. */
  loops?: number;
  /** Of this play alone, 0 to 1. */
  volume?: number;
  /** An effect that cannot begin within so long is dropped: it would come at another moment. */
  latestMs?: number;
  done?: Callback | null;
}

interface Play {
  readonly url: string;
  readonly music: boolean;
  readonly volume: number;
  readonly voice: Voice;
}

/** Where a late effect would be taken for that of something else. */
const LATEST_MS = 500;

/** Effects, any number at once, and one music. */
class Sound {
  /** What stands behind an address. */
  source: (url: string) => SoundSource = (url) => url;
  /** No music is computed before this has resolved: for a time in which the processor is needed. */
  composeAfter: Promise<unknown> | undefined = undefined;

  private chosenOutput: SoundOutput | undefined;
  private readonly plays = new Set<Play>();
  private allSilenced = false;
  private musicSilenced = false;

  get output(): SoundOutput {
    return (this.chosenOutput ??= globalThis.AudioContext
      ? new WebAudioOutput((url) => this.source(url))
      : new SilentOutput());
  }

  set output(output: SoundOutput) {
    this.stopAll();
    this.chosenOutput = output;
  }

  /** Without a page: the addresses of all that was played, in order. */
  get history(): string[] {
    const { output } = this;
    return output instanceof SilentOutput ? output.plays.map((play) => play.url) : [];
  }

  /** The address of the music that is playing. */
  get music(): string | undefined {
    return [...this.plays].find((play) => play.music)?.url;
  }

  /** Muted sounds go on unheard, so their ends still come. */
  get muted(): boolean {
    return this.allSilenced;
  }

  set muted(muted: boolean) {
    this.allSilenced = muted;
    this.applyVolumes();
  }

  get musicMuted(): boolean {
    return this.musicSilenced;
  }

  set musicMuted(muted: boolean) {
    this.musicSilenced = muted;
    this.applyVolumes();
  }

  playSound(url: string, options?: PlayOptions): void {
    this.start(url, false, options);
  }

  /** Takes the place of the music that is playing, whose `done` does not come. */
  playMusic(url: string, options?: PlayOptions): void {
    this.stopMusic();
    this.start(url, true, options);
  }

  /** Gets an effect, so that its first play need not wait for it. */
  async prepare(url: string): Promise<void> {
    await this.output.prepare?.(url);
  }

  /** Computes the music that waits for the first touch, so that it comes with it. */
  composeFirst(): void {
    this.output.composeFirst?.();
  }

  stopSound(url: string): void {
    this.stop((play) => play.url === url);
  }

  stopMusic(): void {
    this.stop((play) => play.music);
  }

  stopAll(): void {
    this.stop(() => true);
  }

  reset(): void {
    this.stopAll();
    this.chosenOutput = this.composeAfter = undefined;
    this.allSilenced = this.musicSilenced = false;
  }

  private start(
    url: string,
    music: boolean,
    { loops = music ? 0 : 1, volume = 1, latestMs = LATEST_MS, done }: PlayOptions = {},
  ): void {
    const heard = this.isSilenced(music) ? 0 : volume;
    const voice = this.output.start({ url, music, loops, volume: heard, latestMs }, () => {
      if (this.plays.delete(play)) callGuarded("sound", runCallback, null, [done]);
    });
    const play = { url, music, volume, voice };
    this.plays.add(play);
  }

  private stop(matches: (play: Play) => boolean): void {
    for (const play of this.plays) {
      if (!matches(play)) continue;
      this.plays.delete(play);
      play.voice.stop();
    }
  }

  private isSilenced(music: boolean): boolean {
    return this.allSilenced || (music && this.musicSilenced);
  }

  private applyVolumes(): void {
    for (const { music, volume, voice } of this.plays)
      voice.setVolume(this.isSilenced(music) ? 0 : volume);
  }
}

export const sound = new Sound();
