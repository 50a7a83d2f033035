import type { SoundOutput, SoundRequest, Voice } from "./SoundOutput";

const FADE_SECONDS = 0.02; // hides the click of a sudden change of volume
const TOUCHES = ["pointerup", "touchend", "keydown"]; // what browsers take as leave to make sound

/** Plays through the browser. It is silent until the first touch and while the page is hidden. */
export class WebAudioOutput implements SoundOutput {
  private context: AudioContext | undefined;
  private readonly effects = new Map<string, Promise<AudioBuffer>>();
  // Decoded music is tens of megabytes: only the last one is kept.
  private readonly music = new Map<string, Promise<AudioBuffer>>();
  private readonly waiting = new Set<(context: AudioContext) => void>();

  /** `locate` gives the address to fetch a sound from, or nothing when there is no such file. */
  constructor(
    private readonly locate: (url: string) => string | undefined,
    private readonly composeAfter: () => unknown = () => undefined,
  ) {
    for (const touch of TOUCHES) window.addEventListener(touch, () => this.wake(), true);
    document.addEventListener("visibilitychange", () => {
      if (document.hidden) void this.context?.suspend();
      else if (this.context) this.wake();
    });
    if (navigator.userActivation?.hasBeenActive) this.wake();
  }

  start(request: SoundRequest, ended: () => void): Voice {
    let { volume } = request;
    let stopped = false;
    let playing: { source: AudioBufferSourceNode; gain: GainNode } | undefined;

    const begin = async (context: AudioContext) => {
      const buffer = await this.bufferOf(request, context);
      if (stopped) return;
      const source = context.createBufferSource();
      const gain = context.createGain();
      source.buffer = buffer;
      source.loop = request.loops !== 1;
      gain.gain.value = volume;
      source.connect(gain).connect(context.destination);
      source.onended = () => {
        gain.disconnect();
        if (!stopped) ended();
      };
      source.start();
      if (request.loops > 1) source.stop(context.currentTime + buffer.duration * request.loops);
      playing = { source, gain };
    };
    const fadeTo = (level: number) =>
      playing?.gain.gain.setTargetAtTime(level, playing.gain.context.currentTime, FADE_SECONDS);

    const lasts = request.music || request.loops === 0;
    // An effect that cannot be heard now is dropped: later it would come at the wrong moment.
    if (!lasts && (!this.context || document.hidden)) queueMicrotask(() => stopped || ended());
    else if (this.context) void begin(this.context);
    else this.waiting.add(begin);

    return {
      setVolume: (level) => fadeTo((volume = level)),
      stop: () => {
        stopped = true;
        this.waiting.delete(begin);
        fadeTo(0);
        playing?.source.stop(playing.source.context.currentTime + FADE_SECONDS * 5);
      },
    };
  }

  private wake(): void {
    const context = (this.context ??= new AudioContext());
    if (context.state !== "running") void context.resume();
    for (const begin of this.waiting) begin(context);
    this.waiting.clear();
  }

  private bufferOf(request: SoundRequest, context: AudioContext): Promise<AudioBuffer> {
    const cache = request.music ? this.music : this.effects;
    // By the file's address: what was composed before the manifest came gives way to the file.
    const address = this.locate(request.url);
    const key = address ?? request.url;
    let buffer = cache.get(key);
    if (!buffer) {
      if (request.music) cache.clear();
      buffer = this.load(request, address, context).catch((error: unknown) => {
        // Silence still ends, for whoever waits; the next play tries again.
        console.warn(`Cannot play ${request.url}:`, error);
        cache.delete(key);
        return context.createBuffer(1, context.sampleRate, context.sampleRate);
      });
      cache.set(key, buffer);
    }
    return buffer;
  }

  private async load(
    { url, music }: SoundRequest,
    address: string | undefined,
    context: AudioContext,
  ): Promise<AudioBuffer> {
    if (address !== undefined) {
      try {
        const response = await fetch(address);
        return await context.decodeAudioData(await response.arrayBuffer());
      } catch (error) {
        console.warn(`Cannot play ${url}:`, error);
      }
    }
    if (music) await this.composeAfter();
    // Another music has taken its place meanwhile.
    if (music && !this.music.has(address ?? url))
      return context.createBuffer(1, 1, context.sampleRate);
    const { composeEffect, composeMusic, SAMPLE_RATE } = await import("./compose");
    const samples = music ? await composeMusic(url) : composeEffect(url);
    const buffer = context.createBuffer(1, samples.length, SAMPLE_RATE);
    buffer.getChannelData(0).set(samples);
    return buffer;
  }
}
