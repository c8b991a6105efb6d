import { Button, Sheet, Text } from '#/ui';

type ConfirmSheetProps = {
  open: boolean;
  onClose: () => void;
  title: string;
  text: string;
  /** The buttons' words. */
  confirm: string;
  cancel: string;
  onConfirm: () => void;
};

/** Asks before a step that ends or leaves a session. */
export function ConfirmSheet({ open, onClose, title, text, confirm, cancel, onConfirm }: ConfirmSheetProps) {
  const agree = () => {
    onClose();
    onConfirm();
  };
  return (
    <Sheet
      open={open}
      onClose={onClose}
      title={title}
      wide="dialog"
      footer={
        <>
          <Button label={cancel} onPress={onClose} />
          <Button label={confirm} variant="primary" onPress={agree} />
        </>
      }
    >
      <Text tone="text2">{text}</Text>
    </Sheet>
  );
}
