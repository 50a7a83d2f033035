import type { SoundRequest, Voice } from "./SoundOutput";
import type { Recording } from "./WebAudioOutput";

/** Seconds in which the distance to the wanted volume falls to a third. */
const FADE = { in: 0.5, out: 0.2 };
/** From one page to the next, what lies below both is chosen for a moment: nobody should hear it, nor wait for it. */
const SETTLED_MS = 500;
/** A way has its piece, and its fights have two in turn: a slow phone would compute each for three seconds again. */
const KEPT_PIECES = 3;
/** A round is said to end this early, so that whoever repeats the piece does it in time. */
const NOTICE_SECONDS = 0.3;
/** So long before its end the next round is ordered; until then it would only take up memory. */
const AHEAD_SECONDS = 20;
const ROUNDS_TO_REST = 2;
/** Until then the browser has heard of it: it begins when it was told to, and the next round at its very end. */
const LEAD_SECONDS = 0.02;
/** Far enough apart to sound wide, too close to be heard as an echo. */
const WIDTH = { seconds: 0.013, level: 0.35 };
const SILENT_SECONDS = 10;
const SILENT_RATE = 8000;

interface Piece {
  recording: Promise<Recording>;
  isReady: boolean;
  loading: AbortController;
}

/** The same piece, played anew. */
interface NextRound {
  loading: AbortController;
  recording?: Recording;
}

/** A round that is heard, or will be after a rest. */
interface Playing {
  url: string;
  recording: Recording;
  source: AudioBufferSourceNode;
  gain: GainNode;
  /** When it began, on the context's clock. */
  since: number;
}

/**
 * Fades pieces in and out, each until the next one is ready, and repeats them, with a rest now and then. What is computed differs from round
 * to round, and rings on over the next one.
 */
export class MusicPlayer {
  /** The latest comes last. */
  private readonly pieces = new Map<string, Piece>();
  /** Where each piece goes on once others have been heard; it may have been let go meanwhile. */
  private readonly places = new Map<string, number>();
  /** How often each has been heard to its end. */
  private readonly rounds = new Map<string, number>();
  /** Begins anew when it is chosen again, with no other between. */
  private last: string | undefined;
  /** Set while its listener hears of the end: a repeat takes it over. */
  private ending: Playing | undefined;
  private next: NextRound | undefined;
  /** What was chosen last, until it can be heard. */
  private awaited: Voice | undefined;
  /** Is heard until then. */
  private leaving: Playing | undefined;
  private wide: AudioNode | undefined;

  constructor(
    private readonly context: AudioContext,
    private readonly output: AudioNode,
    private readonly load: (url: string, signal: AbortSignal) => Promise<Recording>,
  ) {}

  start({ url, loops, volume }: SoundRequest, ended: () => void): Voice {
    const { context } = this;
    let playing: Playing | undefined;
    let mark: ConstantSourceNode | undefined;
    let ahead: ReturnType<typeof setTimeout> | undefined;
    let stopped = false;

    const fadeTo = (level: number, seconds: number) =>
      playing?.gain.gain.setTargetAtTime(level, context.currentTime, seconds);
    const play = (now: Playing) => {
      playing = now;
      fadeTo(volume, FADE.in);
      // A silent source tells the time: it stands still while the context does.
      mark = context.createConstantSource();
      mark.offset.value = 0;
      mark.connect(this.output);
      const end = now.since + now.recording.seconds;
      mark.onended = () => stopped || endRound(now);
      mark.start();
      mark.stop(end - NOTICE_SECONDS);
      const left = end - context.currentTime - AHEAD_SECONDS;
      ahead = setTimeout(() => void this.orderNext(now), left * 1000);
    };
    const endRound = (now: Playing) => {
      if (loops !== 1) {
        loops = Math.max(0, loops - 1);
        return play(this.goOn(now));
      }
      this.ending = now;
      ended();
      this.ending = undefined;
    };

    const order = () => {
      if (stopped) return;
      const { recording } = this.pieceOf(url);
      void recording.then((recording) => stopped || play(this.begin(url, recording)));
    };

    if (this.last !== url) this.last = undefined;
    if (this.ending?.url === url) {
      play(this.goOn(this.ending));
      this.ending = undefined;
    } else setTimeout(order, SETTLED_MS);

    const voice: Voice = {
      setVolume: (level) => {
        fadeTo((volume = level), FADE.out);
        if (this.awaited === voice && level === 0) this.leave();
      },
      stop: () => {
        stopped = true;
        mark?.stop();
        clearTimeout(ahead);
        this.next?.loading.abort();
        this.next = undefined;
        if (this.awaited === voice) this.awaited = undefined;
        if (playing) this.leaving = playing;
        setTimeout(() => {
          if (!this.awaited) this.leave();
        }, SETTLED_MS);
      },
    };
    if (!playing) this.awaited = voice;
    return voice;
  }

  private leave(): void {
    if (!this.leaving) return;
    const { url, source, gain, since } = this.leaving;
    const { currentTime } = this.context;
    this.leaving = undefined;
    gain.gain.setTargetAtTime(0, currentTime, FADE.out);
    source.stop(currentTime + FADE.out * 5);
    // During a rest the next round has not begun yet.
    this.places.set(url, Math.max(0, currentTime - since));
  }

  private begin(url: string, recording: Recording): Playing {
    const { context } = this;
    this.awaited = undefined;
    this.leave();
    const place = url === this.last ? 0 : (this.places.get(url) ?? 0) % recording.seconds;
    this.last = url;
    const gain = context.createGain();
    gain.gain.value = 0;
    gain.connect(isComputed(recording) ? this.widen() : this.output);
    return this.playRound(url, recording, gain, context.currentTime + LEAD_SECONDS, place);
  }

  private playRound(
    url: string,
    recording: Recording,
    gain: GainNode,
    at: number,
    place = 0,
  ): Playing {
    const source = this.context.createBufferSource();
    source.buffer = recording.buffer;
    source.connect(gain);
    source.onended = () => gain.disconnect();
    source.start(at, place);
    return { url, recording, source, gain, since: at - place };
  }

  /** A file is the same each time. */
  private async orderNext({ url, recording }: Playing): Promise<void> {
    if (this.next || !isComputed(recording)) return;
    const next: NextRound = { loading: new AbortController() };
    this.next = next;
    next.recording = await this.load(url, next.loading.signal).catch(() => undefined);
    if (!next.recording && this.next === next) this.next = undefined;
  }

  /**
   * With what was played before, if the next round isn't ready. A page that stood still hears of the end
   * too late: then there was a longer rest.
   */
  private goOn({ url, recording: before, source, gain, since }: Playing): Playing {
    const { recording = before, loading } = this.next ?? {};
    if (loading && recording !== before) {
      this.next = undefined;
      this.pieces.set(url, { recording: Promise.resolve(recording), isReady: true, loading });
    }
    const rounds = (this.rounds.get(url) ?? 0) + 1;
    this.rounds.set(url, rounds);
    const rest = rounds % ROUNDS_TO_REST === 0 ? (before.rest ?? 0) : 0;
    source.onended = null; // the next one still needs its way out
    const at = Math.max(since + before.seconds + rest, this.context.currentTime);
    return this.playRound(url, recording, gain, at);
  }

  /** What is still being loaded for a piece that has been left is given up. */
  private pieceOf(url: string): Piece {
    const piece = this.pieces.get(url) ?? this.order(url);
    this.pieces.delete(url);
    this.pieces.set(url, piece);
    for (const [otherUrl, other] of this.pieces) {
      if (other === piece || other.isReady) continue;
      other.loading.abort();
      this.pieces.delete(otherUrl);
    }
    const [oldest] = this.pieces.keys();
    if (this.pieces.size > KEPT_PIECES) this.pieces.delete(oldest);
    return piece;
  }

  private order(url: string): Piece {
    const loading = new AbortController();
    const recording = this.load(url, loading.signal).then(
      (loaded) => ((piece.isReady = true), loaded),
      (error: unknown) => {
        // Silence still ends, for whoever waits; the next play tries again.
        if (!loading.signal.aborted) console.warn(`Cannot play ${url}:`, error);
        if (this.pieces.get(url) === piece) this.pieces.delete(url);
        const buffer = this.context.createBuffer(1, SILENT_SECONDS * SILENT_RATE, SILENT_RATE);
        return { buffer, seconds: SILENT_SECONDS };
      },
    );
    const piece: Piece = { recording, loading, isReady: false };
    return piece;
  }

  /** What is added to one ear is taken from the other, so a single speaker plays it as it is. */
  private widen(): AudioNode {
    if (this.wide) return this.wide;
    const { context } = this;
    const [input, merger] = [context.createGain(), context.createChannelMerger(2)];
    const delay = context.createDelay(WIDTH.seconds);
    delay.delayTime.value = WIDTH.seconds;
    input.connect(delay);
    for (const ear of [0, 1]) {
      const side = context.createGain();
      side.gain.value = ear === 0 ? WIDTH.level : -WIDTH.level;
      input.connect(merger, 0, ear);
      delay.connect(side).connect(merger, 0, ear);
    }
    merger.connect(this.output);
    return (this.wide = input);
  }
}

/** In one channel. */
const isComputed = ({ buffer }: Recording): boolean => buffer.numberOfChannels === 1;
