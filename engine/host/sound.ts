import { callGuarded, runCallback, type Callback } from "../core";
import { SilentOutput, type SoundOutput, type Voice } from "./SoundOutput";
import { type SoundSource, WebAudioOutput } from "./WebAudioOutput";

export type { Samples } from "./WebAudioOutput";

interface Play {
  readonly url: string;
  readonly music: boolean;
  readonly voice: Voice;
}

/** Effects, any number at once, and one music. A play count of 0 is without end. */
class Sound {
  /** What stands behind an address. */
  source: (url: string) => SoundSource = (url) => url;
  /** No music is computed before this has resolved: for a time in which the processor is needed. */
  composeAfter: Promise<unknown> | undefined = undefined;

  private chosenOutput: SoundOutput | undefined;
  private readonly plays = new Set<Play>();
  private readonly volumes = new Map<string, number>();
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

  playSound(url: string, loops = 1, done?: Callback | null): void {
    this.start(url, false, loops, done);
  }

  /** Takes the place of the music that is playing, whose `done` does not come. */
  playMusic(url: string, loops = 0, done?: Callback | null): void {
    this.stopMusic();
    this.start(url, true, loops, done);
  }

  /** The volume of one address, 0 to 1, for its plays now and later. */
  setVolume(url: string, volume: number): void {
    this.volumes.set(url, volume);
    this.applyVolumes();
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
    this.volumes.clear();
    this.chosenOutput = this.composeAfter = undefined;
    this.allSilenced = this.musicSilenced = false;
  }

  private start(url: string, music: boolean, loops: number, done?: Callback | null): void {
    const voice = this.output.start(
      { url, music, loops, volume: this.volumeOf(url, music) },
      () => {
        if (this.plays.delete(play)) callGuarded("sound", runCallback, null, [done]);
      },
    );
    const play = { url, music, voice };
    this.plays.add(play);
  }

  private stop(matches: (play: Play) => boolean): void {
    for (const play of this.plays) {
      if (!matches(play)) continue;
      this.plays.delete(play);
      play.voice.stop();
    }
  }

  private volumeOf(url: string, music: boolean): number {
    return this.allSilenced || (music && this.musicSilenced) ? 0 : (this.volumes.get(url) ?? 1);
  }

  private applyVolumes(): void {
    for (const { url, music, voice } of this.plays) voice.setVolume(this.volumeOf(url, music));
  }
}

export const sound = new Sound();
