// The package would record what phones can't play. This asks for the same kind of file as on a phone.
type Recorder = typeof import('./recorder');

const TYPE = 'audio/mp4';

export const canRecord =
  typeof MediaRecorder !== 'undefined' && MediaRecorder.isTypeSupported(TYPE) && Boolean(navigator.mediaDevices);

const openMicrophone = () => navigator.mediaDevices.getUserMedia({ audio: true });
const close = (stream: MediaStream) => stream.getTracks().forEach((track) => track.stop());

export const askForMicrophone: Recorder['askForMicrophone'] = async () => {
  try {
    close(await openMicrophone());
    return true;
  } catch {
    return false;
  }
};

export const startRecording: Recorder['startRecording'] = async () => {
  const stream = await openMicrophone();
  const recorder = new MediaRecorder(stream, { mimeType: TYPE });
  const startedAt = Date.now();
  recorder.start();
  return {
    elapsedMs: () => Date.now() - startedAt,
    stop: () =>
      new Promise((resolve) => {
        recorder.addEventListener('dataavailable', ({ data }) => resolve(URL.createObjectURL(data)));
        recorder.stop();
        close(stream);
      }),
  };
};
