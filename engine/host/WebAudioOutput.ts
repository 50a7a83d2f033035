import type { MusicPlayer } from "./MusicPlayer";
import type { SoundOutput, SoundRequest, Voice } from "./SoundOutput";
import { inTurn } from "./turns";

/** An effect that begins later than this is taken for that of another moment. */
const LATEST_MS = 500;
const FADE_SECONDS = 0.02; // hides the click of a sudden change of volume
const COPIED_AT_ONCE = 2 ** 17; // samples; a whole piece would hold up a frame
const TOUCHES = ["pointerup", "touchend", "keydown"]; // what browsers take as leave to make sound

/** One channel of a sound that was computed. */
export interface Samples {
  samples: Float32Array<ArrayBuffer>;
  rate: number;
}

/** The address of a sound's file, or what computes a sound that has none. */
export type SoundSource = string | ((signal: AbortSignal) => Promise<Samples>);

/** Plays through the browser. It is silent until the first touch and while the page is hidden. */
export class WebAudioOutput implements SoundOutput {
  private context: AudioContext | undefined;
  private player: MusicPlayer | undefined;
  private readonly effects = new Map<string, Promise<AudioBuffer>>();
  private readonly waiting = new Set<(context: AudioContext) => void>();

  constructor(private readonly sourceOf: (url: string) => SoundSource) {
    for (const touch of TOUCHES) window.addEventListener(touch, () => this.wake(), true);
    document.addEventListener("visibilitychange", () => {
      if (document.hidden) void this.context?.suspend();
      else if (this.context) this.wake();
    });
    if (navigator.userActivation?.hasBeenActive) this.wake();
  }

  start(request: SoundRequest, ended: () => void): Voice {
    let voice: Voice | undefined;
    let stopped = false;
    const begin = (context: AudioContext) =>
      (voice =
        request.music && this.player
          ? this.player.start(request, ended)
          : this.startEffect(request, context, ended));

    const lasts = request.music || request.loops === 0;
    // An effect that cannot be heard now is dropped: later it would come at the wrong moment.
    if (!lasts && (!this.context || document.hidden)) queueMicrotask(() => stopped || ended());
    else if (this.context && (this.player || !request.music)) begin(this.context);
    else this.waiting.add(begin);

    return {
      setVolume: (volume) => (voice ? voice.setVolume(volume) : (request.volume = volume)),
      stop: () => {
        stopped = true;
        this.waiting.delete(begin);
        voice?.stop();
      },
    };
  }

  private wake(): void {
    const context = (this.context ??= new AudioContext());
    // Whatever its state: one that is being suspended still reads "running". During a call it refuses.
    context.resume().catch(() => {});
    // Without it the next touch tries again.
    if (!this.player) this.fetchPlayer(context).catch((error: unknown) => console.warn(error));
  }

  /** The music's part of the script comes with the music. */
  private async fetchPlayer(context: AudioContext): Promise<void> {
    const { MusicPlayer } = await import("./MusicPlayer");
    this.player ??= new MusicPlayer(context, (url, signal) => this.load(url, context, signal));
    for (const begin of this.waiting) begin(context);
    this.waiting.clear();
  }

  private startEffect(request: SoundRequest, context: AudioContext, ended: () => void): Voice {
    let { volume } = request;
    let over = false;
    let playing: { source: AudioBufferSourceNode; gain: GainNode } | undefined;
    const fadeTo = (level: number) =>
      playing?.gain.gain.setTargetAtTime(level, context.currentTime, FADE_SECONDS);

    const end = () => {
      playing?.gain.disconnect();
      if (!over) ended();
      over = true;
    };
    // On a slow line its file is missing. During a call the context's clock stands, and all that was
    // started meanwhile would begin at once when it goes on.
    const dropMissed = () => {
      if (!playing || context.state !== "running") end();
    };
    if (request.loops > 0) setTimeout(dropMissed, LATEST_MS);

    void this.effectOf(request.url, context).then((buffer) => {
      if (over) return;
      const source = context.createBufferSource();
      const gain = context.createGain();
      source.buffer = buffer;
      source.loop = request.loops !== 1;
      gain.gain.value = volume;
      source.connect(gain).connect(context.destination);
      source.onended = end;
      source.start();
      if (request.loops > 1) source.stop(context.currentTime + buffer.duration * request.loops);
      playing = { source, gain };
    });

    return {
      setVolume: (level) => fadeTo((volume = level)),
      stop: () => {
        over = true;
        fadeTo(0);
        playing?.source.stop(context.currentTime + FADE_SECONDS * 5);
      },
    };
  }

  private effectOf(url: string, context: AudioContext): Promise<AudioBuffer> {
    let buffer = this.effects.get(url);
    if (!buffer) {
      buffer = this.load(url, context).catch((error: unknown) => {
        // Silence still ends, for whoever waits; the next play tries again.
        console.warn(`Cannot play ${url}:`, error);
        this.effects.delete(url);
        return context.createBuffer(1, context.sampleRate, context.sampleRate);
      });
      this.effects.set(url, buffer);
    }
    return buffer;
  }

  private async load(
    url: string,
    context: AudioContext,
    signal = new AbortController().signal,
  ): Promise<AudioBuffer> {
    const source = this.sourceOf(url);
    if (typeof source === "string") {
      const response = await fetch(source, { signal });
      if (!response.ok) throw new Error(`${source} answers ${response.status}`);
      return await context.decodeAudioData(await response.arrayBuffer());
    }
    const { samples, rate } = await source(signal);
    const buffer = context.createBuffer(1, samples.length, rate);
    for (let at = 0; at < samples.length; at += COPIED_AT_ONCE)
      await inTurn("next", () =>
        buffer.copyToChannel(samples.subarray(at, at + COPIED_AT_ONCE), 0, at),
      );
    return buffer;
  }
}
